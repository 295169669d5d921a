import { all, call } from 'typed-redux-saga';
import { attempt } from '../core/guarded';
import type { State } from '../core/store/state';
import { closeTerminalSession } from '../pos/periods/technicalEvents';
import { releaseReceiptsSequence } from '../pos/validation/numbering';

/** What is still written for a salon that is left, by signing out or for another one; one line each. */
const LEAVING_STEPS: readonly ((open: State) => Generator)[] = [releaseReceiptsSequence, closeTerminalSession];

/** Takes the state as it was while the salon was open. No step can keep the professional from leaving. */
export function* finishBusiness(open: State) {
  yield* all(LEAVING_STEPS.map((step) => call(attempt, step, open)));
}
