import { DateTime } from 'luxon';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { HeaderPage } from '../../components/layout/HeaderPage';
import { Sideways } from '../../components/layout/Sideways';
import { Message } from '../../components/messages/Message';
import { Tabs } from '../../components/navigation/Tabs';
import type { TableCells } from '../../components/tables/cells';
import { Table } from '../../components/tables/Table';
import { Tag } from '../../components/tables/Tag';
import { env } from '../../core/environment';
import { currentBusinessId, currentDropdownChanged } from '../../core/globalUI/state';
import { fetch } from '../../data/database';
import { ServerAnswer, useServerAnswer } from '../../data/ServerAnswer';
import { type Translate, useTranslate } from '../../i18n/translation';
import { campaignLabel, momentText, plainMomentText } from '../labels';
import type { AutomatedCampaign, PunctualCampaign } from '../records';
import { stepStyles } from '../steps/stepStyles';
import { isAutomated } from '../targets';
import type { CampaignType } from '../wizard';
import { AutomatedCampaignDetails } from './AutomatedCampaignDetails';
import { type CampaignCard, CampaignTypeCards } from './CampaignTypeCards';
import { automatedStatus, punctualStatus } from './statuses';

const TYPES: readonly CampaignType[] = ['punctual', 'automated'];

interface SmsCampaignsHomeProps {
  type: CampaignType;
  showType: (type: CampaignType) => void;
  wasJustCreated: boolean;
  createCampaign: (card: CampaignCard) => void;
}

const offersAutomatedCampaigns = (businessId: string) =>
  env.automated_sms_campagn === true || env.whitelist_automated_sms_campagn?.includes(businessId) === true;

const card = (component: typeof CampaignTypeCards | typeof AutomatedCampaignDetails, props: object) =>
  currentDropdownChanged({ component, props: { ...props, skipPositionning: true } });

/** The campaigns of the salon, and the way to a new one. */
export function SmsCampaignsHome({ type, showType, wasJustCreated, createCampaign }: SmsCampaignsHomeProps) {
  const translate = useTranslate();
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId) ?? '';
  const hasAutomated = offersAutomatedCampaigns(businessId);
  const types = hasAutomated ? TYPES : TYPES.slice(0, 1);
  const create = () => {
    if (hasAutomated) dispatch(card(CampaignTypeCards, { goCreateCampaign: createCampaign }));
    else createCampaign('punctual');
  };
  return (
    <View style={styles.page}>
      {wasJustCreated && <Message type="success" localizedText="admin/smsAndEmails/campaignCreated" />}
      <HeaderPage
        text={translate('admin/smsAndEmails/smsCampaigns')}
        RightElem={() => (
          <Button text="admin/smsAndEmails/newCampaign/creation" onPress={create} style={styles.create} />
        )}
      />
      <Tabs
        tabs={types.map((each) => ({ title: `admin/smsAndEmails/${each}/titlePlurial` }))}
        activeTab={types.indexOf(type)}
        onTabClick={(index) => showType(types[index] ?? 'punctual')}
        style={styles.tabs}
      />
      <ContainerBoxShadow style={styles.presentation}>
        <LocalizedText path="admin/smsAndEmails/newCampaign/label" style={stepStyles.text} />
      </ContainerBoxShadow>
      {type === 'punctual' ? (
        <PunctualCampaigns businessId={businessId} />
      ) : (
        <AutomatedCampaigns businessId={businessId} />
      )}
    </View>
  );
}

type Stored<Campaign> = Readonly<Record<string, Campaign>>;

/** The message takes the room that the others leave. */
interface Column {
  readonly text: string;
  readonly width?: number;
}

interface CampaignListProps<Campaign> {
  node: string;
  columns: readonly Column[];
  formatRow: (campaign: Campaign & { keyCampaign: string }, reload: () => void) => TableCells;
}

/** Read when the page opens and after a change, newest first. */
function CampaignList<Campaign extends PunctualCampaign | AutomatedCampaign>({
  node,
  columns,
  formatRow,
}: CampaignListProps<Campaign>) {
  const { answer, reload } = useServerAnswer(useCallback(() => fetch<Stored<Campaign>>(node), [node]));
  const timeOf = ({ createdAt, sendAt }: Campaign) => createdAt ?? sendAt;
  return (
    <ServerAnswer
      answer={answer}
      emptyText="admin/smsAndEmails/noCampaign"
      errorText="smsCampaign/failed/loading"
      retry={reload}
    >
      {(stored) => (
        <Sideways leastWidth={columns.reduce((sum, { width = 96 }) => sum + width, 0)}>
          <Table
            scrollEnabled={false}
            header={columns}
            data={Object.entries(stored ?? {})
              .map(([keyCampaign, campaign]) => ({ ...campaign, keyCampaign }))
              .sort((one, other) => timeOf(other) - timeOf(one))}
            formatRow={(campaign) =>
              formatRow(campaign, reload).map((cell, place) => cell && { ...cell, width: columns[place]?.width })
            }
          />
        </Sideways>
      )}
    </ServerAnswer>
  );
}

const onOneLine = (text: string) => ({ text: text.replaceAll('\n', '').trim(), numberOfLines: 1 });
const moment = (instant: number) => DateTime.fromMillis(instant);

const PUNCTUAL_COLUMNS: readonly Column[] = [
  { text: 'admin/smsAndEmails/newCampaign/sendAt', width: 190 },
  { text: 'admin/smsAndEmails/newCampaign/contentHeader' },
  { text: 'admin/smsAndEmails/newCampaign/status', width: 190 },
];

function PunctualCampaigns({ businessId }: { businessId: string }) {
  const translate = useTranslate();
  return (
    <CampaignList<PunctualCampaign>
      node={`business_sms_campaigns/${businessId}`}
      columns={PUNCTUAL_COLUMNS}
      formatRow={(campaign) => {
        const status = punctualStatus(campaign);
        return [
          { text: momentText(translate, moment(campaign.sendAt)) },
          onOneLine(campaign.text),
          status && { component: <Tag {...status} /> },
        ];
      }}
    />
  );
}

const AUTOMATED_COLUMNS: readonly Column[] = [
  { text: 'admin/smsAndEmails/automated/activationDate', width: 142 },
  { text: 'admin/smsAndEmails/automated/columnType', width: 130 },
  { text: 'admin/smsAndEmails/automated/columnMessage' },
  { text: 'admin/smsAndEmails/automated/columnStatus', width: 162 },
  { text: 'admin/smsAndEmails/automated/columnSMS', width: 90 },
  { text: 'admin/smsAndEmails/automated/columnHandle', width: 100 },
];

const typeText = (translate: Translate, { dataForRequest }: AutomatedCampaign) =>
  isAutomated(dataForRequest) ? translate(campaignLabel(dataForRequest.campaign)) : '';

function AutomatedCampaigns({ businessId }: { businessId: string }) {
  const translate = useTranslate();
  const dispatch = useDispatch();
  return (
    <CampaignList<AutomatedCampaign>
      node={`business_sms_campaigns_automated/${businessId}`}
      columns={AUTOMATED_COLUMNS}
      formatRow={(campaign, reload) => [
        { text: plainMomentText(translate, moment(campaign.sendAt)) },
        { text: typeText(translate, campaign) },
        onOneLine(campaign.text),
        { component: <Tag {...automatedStatus(campaign)} /> },
        { text: campaign.smsCount?.[DateTime.now().startOf('month').toMillis()] ?? 0 },
        {
          text: 'smsCampaign/handle',
          onPress: () => dispatch(card(AutomatedCampaignDetails, { businessId, campaign, reload })),
        },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  page: { gap: 16 },
  create: { height: 44 },
  tabs: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
  presentation: { padding: 20 },
});
