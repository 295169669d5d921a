import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { persist, updateMap } from '../../data/database';
import { currentBusinessId } from '../globalUI/state';
import { PushToastAction } from '../toasts/state';

type Values = Readonly<Record<string, unknown>>;

/**
 * Writes fields of the open salon's record together, such as `{ 'settings/delays': delays }`; null removes one. What
 * `beside` holds, by its whole path, goes with them. A failure is told on screen; the answer is whether they were taken.
 */
export function* saveBusinessFields(fields: Values, beside?: Values): SagaGenerator<boolean> {
  const businessId = yield* select(currentBusinessId);
  if (!businessId) return false;
  const record = `businesses/${businessId}`;
  try {
    if (beside) {
      const below = Object.entries(fields).map(([name, value]) => [`${record}/${name}`, value]);
      yield* call(persist, '/', { ...Object.fromEntries(below), ...beside });
    } else yield* call(updateMap, record, fields);
    return true;
  } catch (error) {
    console.warn('The settings could not be saved.', error);
    yield* put(PushToastAction({ type: 'error', title: 'ui/notSaved' }));
    return false;
  }
}
