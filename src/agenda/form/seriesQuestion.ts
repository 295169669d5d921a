/*
 * Builds the prompt with one button per scope of a series change, and passes the scope that was
 * pressed to the caller's callback.
 */
import {
  RRULE_UPDATE_ALL,
  RRULE_UPDATE_FUTURE,
  RRULE_UPDATE_INSTANCE,
  type RruleUpdateType,
} from '../../calendar/requests';
import { currentPromptHasChanged } from '../../core/globalUI/state';

/**
 * In the order of the buttons. The first entry ends the text key, as in
 * "vevent/rruleDeletePrompt/updateFuture".
 */
const ANSWERS = [
  ['updateRrule', RRULE_UPDATE_ALL],
  ['updateFuture', RRULE_UPDATE_FUTURE],
  ['updateInstance', RRULE_UPDATE_INSTANCE],
] as const;

/** Asks to which dates of a series a change applies. */
export const seriesQuestion = (
  texts: `${'vevent' | 'binding'}/${'rruleUpdatePrompt' | 'rruleDeletePrompt'}`,
  answer: (type: RruleUpdateType) => void,
) =>
  currentPromptHasChanged({
    localizedText: `${texts}/text`,
    actions: ANSWERS.map(([text, type]) => ({ localizedText: `${texts}/${text}`, onPress: () => answer(type) })),
  });
