import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { updateMap } from '../../data/database';
import { currentBusinessId } from '../globalUI/state';
import { PushToastAction } from '../toasts/state';

/**
 * Writes fields of the open salon's record together, such as `{ 'settings/delays': delays }`; null removes one. A
 * failure is told on screen; the answer is whether they were taken.
 */
export function* saveBusinessFields(fields: Readonly<Record<string, unknown>>): SagaGenerator<boolean> {
  const businessId = yield* select(currentBusinessId);
  if (!businessId) return false;
  try {
    yield* call(updateMap, `businesses/${businessId}`, fields);
    return true;
  } catch (error) {
    console.warn('The settings could not be saved.', error);
    yield* put(PushToastAction({ type: 'error', title: 'ui/notSaved' }));
    return false;
  }
}
