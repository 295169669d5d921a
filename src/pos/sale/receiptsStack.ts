import { veventsWereReplaced } from '../../calendar/actions';
import { routeHasChanged } from '../../core/globalUI/state';
import type { Action } from '../../core/store/action';
import { type Reducer, reducer } from '../../core/store/reducer';
import { isPlainRecord } from '../../helpers/records';
import {
  newReceiptWasAddedToStack,
  receiptWasRemovedFromStack,
  receiptWasValidated,
  restorePendingReceiptTPE,
  userCameBackToTill,
  userFocusedOnReceipt,
  userLeftTill,
  userQueuedCurrentReceipt,
} from './actions';
import { currentReceiptReducer, EMPTY_RECEIPT } from './currentReceipt';
import type { CurrentReceipt, ReceiptAppointment } from './records';
import { paidVisits, sharesSteps, stepsOf, withOtherSteps } from './visits';

interface ReceiptsStack {
  /** Parked sales, the last one first. They end with the page. */
  readonly stack: readonly CurrentReceipt[];
  readonly currentReceipt?: CurrentReceipt;
}

/** An online order can only be paid from its own list. */
const isWorthParking = ({ lines, customer, clickAndCollectOrder, clickAndShopOrder }: CurrentReceipt): boolean =>
  !clickAndCollectOrder && !clickAndShopOrder && (lines.length > 0 || customer !== null);

const parked = ({ stack, currentReceipt }: ReceiptsStack): readonly CurrentReceipt[] =>
  currentReceipt && isWorthParking(currentReceipt) ? [currentReceipt, ...stack] : stack;

/** Another sale takes its place at the till, or somebody leaves that: it comes back to whoever is there without a sale. */
const waiting = (state: ReceiptsStack): readonly CurrentReceipt[] =>
  parked(state.currentReceipt ? { ...state, currentReceipt: { ...state.currentReceipt, wasLeft: true } } : state);

const without = (stack: readonly CurrentReceipt[], index: number): readonly CurrentReceipt[] =>
  stack.filter((_, place) => place !== index);

/** The parked sale is at hand again. */
function takenUp(state: ReceiptsStack, index: number): ReceiptsStack {
  const receipt = state.stack[index];
  if (!receipt) return state;
  const { wasLeft: _, ...currentReceipt } = receipt;
  return { stack: without(state.stack, index), currentReceipt };
}

/** Parked sales of visits that were cashed go: nothing can be cashed twice. */
const withoutCashed = (stack: readonly CurrentReceipt[], steps: ReceiptAppointment | null | undefined) => {
  const left = stack.filter((receipt) => !sharesSteps(paidVisits(receipt), Object.keys(steps ?? {})));
  return left.length < stack.length ? left : stack;
};

/** The sale screen has closed: an empty sale is dropped, and a single amount gets a title. */
function tidied(state: ReceiptsStack): ReceiptsStack {
  const { currentReceipt } = state;
  if (!currentReceipt) return state;
  const [line, ...others] = currentReceipt.lines;
  if (!line) return { stack: state.stack };
  if (others.length > 0 || line.title || line.isDeliveryFees) return state;
  return { ...state, currentReceipt: { ...currentReceipt, lines: [{ ...line, title: 'Divers' }] } };
}

const changes = reducer<ReceiptsStack>({ stack: [] }, (slice) =>
  slice
    .on(newReceiptWasAddedToStack, (state, payload) => ({
      stack: waiting(state),
      currentReceipt: currentReceiptReducer(undefined, newReceiptWasAddedToStack(payload)),
    }))
    .on(restorePendingReceiptTPE, (state, payload) => ({
      stack: waiting(state),
      currentReceipt: currentReceiptReducer(undefined, restorePendingReceiptTPE(payload)),
    }))
    .on(userQueuedCurrentReceipt, (state) => (state.currentReceipt ? { stack: parked(state) } : state))
    .on(userLeftTill, (state) => (state.currentReceipt ? { stack: waiting(state) } : state))
    .on(userCameBackToTill, (state) =>
      state.currentReceipt
        ? state
        : takenUp(
            state,
            state.stack.findIndex(({ wasLeft }) => wasLeft),
          ),
    )
    .on(userFocusedOnReceipt, (state, { index }) => takenUp(state, index))
    .on(receiptWasRemovedFromStack, ({ stack, currentReceipt }, { index, isCashed }) => {
      if (index !== undefined) return { stack: without(stack, index), ...(currentReceipt && { currentReceipt }) };
      return { stack: isCashed && currentReceipt ? withoutCashed(stack, stepsOf(paidVisits(currentReceipt))) : stack };
    })
    .on(receiptWasValidated, ({ stack }, { receipt }) => ({ stack: withoutCashed(stack, receipt.appointment) }))
    // A visit that was moved or repeated has other ids, and is still the one that the sales are to pay.
    .on(veventsWereReplaced, ({ stack, currentReceipt }, { ids }) => ({
      stack: stack.map((receipt) => withOtherSteps(receipt, ids)),
      ...(currentReceipt && { currentReceipt: withOtherSteps(currentReceipt, ids) }),
    }))
    .on(routeHasChanged, (state, { route }) => (route ? state : tidied(state))),
);

/** What is done to a sale reaches the parked one whose place the action names, else the one at hand. */
function toReceipt(state: ReceiptsStack, action: Action): ReceiptsStack {
  const index = isPlainRecord(action.payload) ? action.payload['index'] : undefined;
  if (typeof index !== 'number') {
    const changed = currentReceiptReducer(state.currentReceipt, action);
    return changed === (state.currentReceipt ?? EMPTY_RECEIPT) ? state : { ...state, currentReceipt: changed };
  }
  const former = state.stack[index];
  const changed = former && currentReceiptReducer(former, action);
  return changed && changed !== former ? { ...state, stack: state.stack.with(index, changed) } : state;
}

export const receiptsStackReducer: Reducer<ReceiptsStack> = (state, action) => {
  const changed = changes(state, action);
  return changed === state ? toReceipt(changed, action) : changed;
};
