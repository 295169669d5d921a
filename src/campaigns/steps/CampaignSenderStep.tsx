/*
 * Collects the sender name and the sending moment. Edits are validated at once and written to the
 * wizard even when invalid, while the error lists held here close the way on. The moment is also
 * kept locally as shown, because the pickers need a value before the wizard has one. Opening the
 * page writes the proposed moment and askedAt to the wizard, and the confirmation step validates
 * against that same askedAt.
 */
import { DateTime } from 'luxon';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { DatePicker } from '../../components/pickers/DatePicker';
import { TimePicker } from '../../components/pickers/TimePicker';
import { formatDate } from '../../helpers/dates';
import { ErrorMsg } from '../kit/ErrorMsg';
import { minimumSendDate, validateSendAt, validateSender } from '../sending';
import { isAutomated } from '../targets';
import type { StepProps } from '../wizard';
import { CampaignStepContainer } from './CampaignStepContainer';
import { SenderInstructions } from './SenderInstructions';
import { stepStyles } from './stepStyles';

const NO_ERRORS: readonly string[] = [];

/** From whom the message comes, and when. */
export function CampaignSenderStep({ wizard, change, footer, prev, next }: StepProps) {
  // The initialiser runs on the first render alone, so the earliest allowed moment stays fixed
  // while the page is open instead of creeping forward with each render.
  const [askedAt] = useState(() => DateTime.now());
  const earliest = minimumSendDate(askedAt);
  const [senderErrors, setSenderErrors] = useState(NO_ERRORS);
  const [sendAtErrors, setSendAtErrors] = useState(NO_ERRORS);
  const { sender, targets } = wizard;
  // A moment kept from an earlier visit may have become too early. If the earliest is 10:30, a
  // stored 10:00 is dropped and 10:30 is proposed, whereas a stored 12:00 is kept.
  const sendAt = wizard.sendAt && wizard.sendAt >= earliest ? wizard.sendAt : undefined;
  const [shown, setShown] = useState(sendAt ?? earliest);

  // The page proposes a moment, and remembers since when the salon has been asking.
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the page opens
  useEffect(() => change({ sendAt: shown, askedAt }), []);

  // Validates the typed text and not sender, which still holds the previous value until the wizard
  // renders again.
  const setSender = (typed: string) => {
    setSenderErrors(validateSender(typed));
    change({ sender: typed });
  };
  const setSendAt = (moment: DateTime) => {
    setShown(moment);
    setSendAtErrors(validateSendAt(moment, { askedAt }));
    change({ sendAt: moment });
  };
  // Validates once more because the error lists start out empty: a page opened with an
  // unacceptable sender has the way on enabled until something is typed or pressed. Both lists are
  // set before deciding, so both fields show their messages.
  const goOn = () => {
    const errors = [validateSender(sender), validateSendAt(shown, { askedAt })] as const;
    setSenderErrors(errors[0]);
    setSendAtErrors(errors[1]);
    if (errors.flat().length === 0) next();
  };
  // Each picker changes its own part of shown and keeps the rest. With 3 May 14:30 shown, picking
  // 7 May gives 7 May 14:30, and then picking hour 9 gives 7 May 09:30. Luxon's set returns a new
  // DateTime, so the state is never altered in place.
  return (
    <CampaignStepContainer prev={prev} next={goOn} isNextDisable={senderErrors.length + sendAtErrors.length > 0}>
      <SenderInstructions />
      <View style={stepStyles.section}>
        <LocalizedText path="admin/smsAndEmails/newCampaign/placeHolderSender" style={stepStyles.title} />
        <TextInput
          value={sender}
          onChangeText={setSender}
          localizedPlaceholder="admin/smsAndEmails/newCampaign/placeHolderSender"
          width={300}
        />
        <ErrorMsg errors={senderErrors} />
      </View>
      <View style={stepStyles.section}>
        <LocalizedText
          role="heading"
          path={`admin/smsAndEmails/newCampaign/${isAutomated(targets) ? 'beginningCampaign' : 'sendAt'}`}
          style={stepStyles.title}
        />
        <View style={stepStyles.row}>
          <DatePicker
            date={shown}
            format="llll"
            onSelect={({ year, month, day }) => setSendAt(shown.set({ year, month, day }))}
            style={styles.day}
          />
          <LocalizedText path="common/at" style={stepStyles.text} />
          <TimePicker
            hours={shown.hour}
            minutes={shown.minute}
            onHoursSelect={(hour) => setSendAt(shown.set({ hour }))}
            onMinutesSelect={(minute) => setSendAt(shown.set({ minute }))}
          />
        </View>
        <LocalizedText
          path="admin/smsAndEmails/instruction/sendAt/minDate"
          args={{ day: formatDate(earliest, 'l'), time: formatDate(earliest, 'LT') }}
          style={stepStyles.text}
        />
        <ErrorMsg errors={sendAtErrors} />
      </View>
      {footer}
    </CampaignStepContainer>
  );
}

const styles = StyleSheet.create({ day: { minWidth: 240 } });
