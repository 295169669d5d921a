import { openModal } from '../core/modals';
import type { State } from '../core/store/state';
import { settleVisit } from './actions';
import { type Absent, duesOf } from './agreement';
import { stepsOfVisit } from './state';

/** Where a visit that was booked with a card leads before it is deleted or marked; nothing when no money is concerned. */
export function wayToSettle(state: State, why: Absent, ids: readonly string[]) {
  const steps = stepsOfVisit(state, ids);
  const dues = duesOf(steps, why);
  if (dues === 'fee') return openModal('Fee', { type: why, ids });
  return dues === 'refund' ? settleVisit({ why, ids, chargeId: steps[0]?.chargeId ?? null }) : undefined;
}
