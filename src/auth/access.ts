import { put, type SagaGenerator, select, take } from 'typed-redux-saga';
import { currentPromptHasChanged } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { accessCodeWasUsed } from './accessCodes/actions';
import type { RestrictedAction } from './accessCodes/records';
import { accessCodesHaveArrived, masterRestricts } from './accessCodes/selectors';

export type { RestrictedAction } from './accessCodes/records';

/**
 * Tells whether the user may go on. When the salon wants a code for the action, it is asked for first, and counts for
 * this one time. Whatever closes the question answers it with no.
 */
export function* checkUserCanDoAction(action: RestrictedAction): SagaGenerator<boolean> {
  while (!accessCodesHaveArrived(yield* select())) yield* take('*');
  if (!masterRestricts(yield* select(), action)) return true;
  const prompt = {
    localizedText: 'accessCode/alert',
    accessCodeRelooked: { action },
    actions: [{ localizedText: 'actions/cancel' }],
  };
  yield* put(currentPromptHasChanged(prompt));
  while ((yield* select(({ globalUI }: State) => globalUI.currentPrompt)) === prompt) {
    const used = yield* take('*');
    if (used.type !== accessCodeWasUsed.type) continue;
    yield* put(currentPromptHasChanged(null));
    return true;
  }
  return false;
}
