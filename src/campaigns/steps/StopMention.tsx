import { useSelector } from 'react-redux';
import { LocalizedText } from '../../components/LocalizedText';
import { currentBusinessCountryCode } from '../../core/business/selectors';
import { stepStyles } from './stepStyles';

/** How customers say that they want no more. German messages go without it. */
export const StopMention = () =>
  useSelector(currentBusinessCountryCode) !== 'DE' && (
    <LocalizedText path="smsCampaign/model/stopSMS" style={stepStyles.text} />
  );
