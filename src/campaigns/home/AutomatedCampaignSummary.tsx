import { DateTime } from 'luxon';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { InfoCircleIcon } from '../../components/indicators/icons';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { asList } from '../../helpers/lists';
import { useTranslate } from '../../i18n/translation';
import { PrestaServicesDisplayed } from '../kit/PrestaServicesDisplayed';
import { campaignLabel, genderLabel, momentText } from '../labels';
import type { AutomatedCampaign } from '../records';
import { bindingAllSelectedServices, bindingAllServices } from '../state';
import { ReadOnlyField } from '../steps/ReadOnlyField';
import { stepStyles } from '../steps/stepStyles';
import { isAutomated } from '../targets';

const AUTOMATED = 'admin/smsAndEmails/automated';

/** Whom a standing campaign writes to, when and what. */
export function AutomatedCampaignSummary({ campaign }: { campaign: AutomatedCampaign }) {
  const translate = useTranslate();
  const tree = useSelector(bindingAllSelectedServices);
  const offered = useSelector(bindingAllServices);
  const { dataForRequest: targets, sender, sendAt, text } = campaign;
  if (!isAutomated(targets)) return null;
  const { sendBefore, period } = targets;
  const type = <ReadOnlyField title={`${AUTOMATED}/typeCampaign`} value={translate(campaignLabel(targets.campaign))} />;
  const gender = <ReadOnlyField title={`${AUTOMATED}/targetGender`} value={translate(genderLabel(targets.gender))} />;
  const isSameDay = Number(sendBefore.num) === 0;
  return (
    <View style={styles.summary}>
      {targets.campaign === 'birthday' ? (
        <>
          <View style={stepStyles.row}>
            {type}
            <ReadOnlyField
              title={`${AUTOMATED}/targetAlreadyCustomer`}
              value={translate(targets.type === 'FILTER_BY_ALL' ? 'common/notMatter' : 'common/yes')}
            />
          </View>
          <View style={stepStyles.row}>
            <ReadOnlyField
              title={`${AUTOMATED}/sendSms`}
              value={
                isSameDay
                  ? translate('date/sameDay')
                  : `${sendBefore.num} ${translate(`date/${sendBefore.unit}`)} ${translate('date/before')}`
              }
            />
            {gender}
          </View>
        </>
      ) : (
        <>
          {type}
          <View style={stepStyles.row}>
            <ReadOnlyField
              title={targets.campaign === 'new_client' ? 'admin/smsAndEmails/send/after' : 'date/since'}
              value={`${period.sinceNumber} ${translate(`date/${period.sinceType}`)}`}
            />
            {gender}
          </View>
        </>
      )}
      <View style={stepStyles.row}>
        <ReadOnlyField title="admin/smsAndEmails/newCampaign/sender" value={sender} />
        <ReadOnlyField
          title="admin/smsAndEmails/newCampaign/activationDate"
          value={momentText(translate, DateTime.fromMillis(sendAt))}
        />
      </View>
      <View style={stepStyles.info}>
        <InfoCircleIcon />
        <LocalizedText path={`${AUTOMATED}/infoSend`} style={stepStyles.text} />
      </View>
      <PrestaServicesDisplayed
        servicesTree={tree}
        servicesSelected={targets.services ? asList(targets.services) : offered}
      />
      <LocalizedText role="heading" path="admin/smsAndEmails/newCampaign/contentHeader" style={stepStyles.title} />
      <View style={stepStyles.message}>
        <Text style={stepStyles.text}>{text}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ summary: { gap: 16 } });
