import { View } from 'react-native';
import { Instruction } from '../../components/messages/Instruction';
import { stepStyles } from './stepStyles';

const PATHS = ['sender', 'sendAt'].map((name) => `admin/smsAndEmails/instruction/${name}/`);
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
