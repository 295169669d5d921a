import { DateTime } from 'luxon';
import { LocalizedText } from '../../components/LocalizedText';
import { Table } from '../../components/tables/Table';
import { formatDate } from '../../helpers/dates';
import type { AutomatedCampaign } from '../records';
import { stepStyles } from '../steps/stepStyles';

const HEADER = ['months', 'smsSent', 'amountTTC'].map((name) => `admin/smsAndEmails/${name}`);

/** What a standing campaign has sent, month by month. */
export function AutomatedCampaignUsage({ campaign: { smsCount, dataForRequest } }: { campaign: AutomatedCampaign }) {
  if (!smsCount) return <LocalizedText path="admin/smsAndEmails/noSmsSent" style={stepStyles.text} />;
  const price = dataForRequest.quote?.smsPrice ?? 0;
  return (
    <Table
      scrollEnabled={false}
      header={HEADER}
      data={Object.entries(smsCount).sort(([one], [other]) => Number(other) - Number(one))}
      formatRow={([month, count]) => [
        { text: formatDate(DateTime.fromMillis(Number(month)), 'monthYear') },
        { text: count },
        { text: `${(count * price).toFixed(2)}€` },
      ]}
    />
  );
}
