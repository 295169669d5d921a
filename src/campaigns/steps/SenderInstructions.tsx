import { View } from 'react-native';
import { Instruction } from '../../components/messages/Instruction';
import { stepStyles } from './stepStyles';

const PATHS = ['admin/smsAndEmails/instruction/sender/', 'admin/smsAndEmails/instruction/sendAt/'];
const ENDS = [
  ['longer', 'space', 'allowedChar'],
  ['allowedDate', 'minimumTime'],
];

/** What holds for the sender and the date of a campaign. */
export const SenderInstructions = () => (
  <>
    <Instruction path={PATHS} instruction={ENDS} />
    <View style={stepStyles.divider} />
  </>
);
