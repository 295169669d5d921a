/*
 * Last step of the wizard: it previews the sender, moment and text, then submits the campaign.
 * Pressing on runs send, which validates again, joins the targets with the quote, and awaits the
 * request. Success hands over to the wizard's next callback; failure shows a toast and leaves the
 * user on the step to try again.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { currentUserEmail } from '../../auth/state';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import type { State } from '../../core/store/state';
import { PushToastAction } from '../../core/toasts/state';
import { useTranslate } from '../../i18n/translation';
import { ErrorMsg } from '../kit/ErrorMsg';
import { momentText } from '../labels';
import { analyzeSmsText } from '../message';
import { requestCampaign } from '../requests';
import { validateSendAt, validateSender } from '../sending';
import { bindingAllServices } from '../state';
import { isAutomated } from '../targets';
import { askedTargets, currentQuote, type StepProps } from '../wizard';
import { CampaignStepContainer } from './CampaignStepContainer';
import { ReadOnlyField } from './ReadOnlyField';
import { SenderInstructions } from './SenderInstructions';
import { StopMention } from './StopMention';
import { stepStyles } from './stepStyles';

/** Shows what was composed, and asks the server to take it over. */
export function CampaignConfirmationStep({ wizard, footer, prev, next: finishCampaign }: Omit<StepProps, 'change'>) {
  const translate = useTranslate();
  const dispatch = useDispatch();
  // The store itself is taken, not a selected state, so that send reads the state as it is at the
  // press and the component does not rerender on each store change.
  const store = useStore<State>();
  const offered = useSelector(bindingAllServices);
  const userEmail = useSelector(currentUserEmail) ?? '';
  const [isBusy, setBusy] = useState(false);
  const [errors, setErrors] = useState<readonly string[]>([]);
  const { sender, sendAt, askedAt, targets } = wizard;
  // The analysed text is both what the preview shows and what is sent, so the two cannot differ.
  // Sending wizard.text instead would break that.
  const { text } = analyzeSmsText(wizard.text);
  const quote = currentQuote(wizard, offered);

  const send = async () => {
    // Both validators run before anything is decided, so sender and date errors appear together.
    // The moment is judged against askedAt, which the sender step stored in the wizard, rather
    // than against the time of this press.
    const found = [...validateSender(sender), ...validateSendAt(sendAt, { askedAt })];
    setErrors(found);
    // Comes after setErrors, so a valid attempt also clears older messages. The checks on quote
    // and sendAt narrow their types for the lines below.
    if (found.length > 0 || !quote || !sendAt) return;
    setBusy(true);
    try {
      const dataForRequest = { ...askedTargets(wizard, offered), quote };
      await requestCampaign(store.getState(), { sender, text, sendAt: sendAt.toMillis(), userEmail, dataForRequest });
      // The busy flag is not lowered on success, which keeps the button loading while the wizard
      // moves on. Only the failure path lowers it, to allow another attempt.
      finishCampaign();
    } catch (error) {
      console.warn('error :', error);
      dispatch(PushToastAction({ type: 'error', title: 'smsCampaign/failed/request' }));
      setBusy(false);
    }
  };
  return (
    <CampaignStepContainer
      prev={prev}
      next={send}
      textNext="admin/smsAndEmails/newCampaign/confirmation"
      isNextDisable={!quote}
      isLoading={isBusy}
    >
      <SenderInstructions />
      <View style={stepStyles.row}>
        <ReadOnlyField title="admin/smsAndEmails/newCampaign/placeHolderSender" value={sender} />
        <ReadOnlyField
          title={`admin/smsAndEmails/newCampaign/${isAutomated(targets) ? 'beginningCampaign' : 'sendAt'}`}
          value={sendAt ? momentText(translate, sendAt) : ''}
        />
      </View>
      <LocalizedText role="heading" path="admin/smsAndEmails/newCampaign/preview" style={stepStyles.title} />
      <View style={stepStyles.message}>
        <Text style={stepStyles.text}>{text}</Text>
        <StopMention />
      </View>
      <ErrorMsg errors={errors} />
      {footer}
    </CampaignStepContainer>
  );
}
