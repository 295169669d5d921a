import { View } from 'react-native';
import { LocalizedText } from '../../components/LocalizedText';
import { stepStyles } from './stepStyles';

/** Says what campaigns are for, above the choice of their targets. */
export const CampaignPresentation = () => (
  <>
    <LocalizedText path="admin/smsAndEmails/newCampaign/label" style={stepStyles.text} />
    <View style={stepStyles.divider} />
    <LocalizedText role="heading" path="admin/smsAndEmails/automated/typeCampaign" style={stepStyles.title} />
  </>
);
