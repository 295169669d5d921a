import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import type { CashedAppointment, userRequestedVeventPayment, userRequestedVeventReceipt } from '../../calendar/actions';
import { isBookedWithCard } from '../../calendar/agreement';
import { initialSteps, stepToLine } from '../../calendar/handOver';
import { idsOf, type Vevent } from '../../calendar/records';
import { stepsOfVisit, veventsSelector } from '../../calendar/state';
import { currentBusinessId, currentPromptHasChanged, isConnected } from '../../core/globalUI/state';
import type { Referer } from '../../core/modalScreens';
import { openModal } from '../../core/modals';
import type { Action } from '../../core/store/action';
import type { State } from '../../core/store/state';
import { selectCustomerToEdit } from '../../customers/state';
import { fetchVevent } from '../../data/database';
import { customerBearsFees, paidBy, retrieveCharge } from '../../onlinePayment/charges';
import {
  appointmentWasAddedToReceipt,
  newReceiptWasAddedToStack,
  receiptWasRemovedFromStack,
  type userChoseReceiptLineAppointment,
  userUpdatedReceiptCustomer,
} from '../sale/actions';
import { customerAtTill } from '../sale/customerAtTill';
import type { OnlineCharge, ReceiptAppointment } from '../sale/records';
import { currentReceipt, currentReceiptUsableRewards } from '../sale/selectors';
import { heldVisits, ownVisit, sharesSteps, stepsOf } from '../sale/visits';
import { forgottenRewardsPrompt } from '../screens/rewards';
import { addedCards, cardsOfVisit } from './cards';
import { isStaff, visitLines } from './lines';
import { veventsOf } from './payable';

/** The form of the visit, to which leads the way back. */
export function appointmentReferer(appointment: ReceiptAppointment): { readonly referer?: Referer } {
  const [first] = Object.entries(appointment);
  if (!first) return {};
  const [id, [calendarId]] = first;
  const initialVevent = { id, sequence: Object.keys(appointment), ...(calendarId && { calendarId }) };
  return { referer: { name: 'VeventForm', props: { initialVevent } } };
}

/** What the customer's card has paid online for a visit: nothing, or what the payment platform says. */
function* onlineChargeOf(steps: readonly Vevent[]): SagaGenerator<OnlineCharge | null> {
  const booked = steps.find(isBookedWithCard);
  const businessId = yield* select(currentBusinessId);
  if (!booked || !businessId) return null;
  // Days before those that are followed don't tell of changes.
  const isAsked = yield* select(isConnected);
  const stored = isAsked ? yield* call(fetchVevent, booked.id, idsOf(booked.calendars)[0] ?? '') : booked;
  if (!stored?.chargeId) return null;
  const charge = yield* call(retrieveCharge, stored.chargeId, businessId, true);
  const isDeposit = charge.metadata.isDeposit === 'true';
  return {
    id: charge.id,
    amount: paidBy(charge, customerBearsFees(steps)),
    fee: charge.application_fee_amount ?? 0,
    depositType: isDeposit ? charge.metadata.transactionType : null,
  };
}

/** Without knowing what was paid before, nothing can be cashed: the platform is asked once more. */
function* knownCharge(steps: readonly Vevent[], again: Action): SagaGenerator<OnlineCharge | null | undefined> {
  try {
    return yield* call(onlineChargeOf, steps);
  } catch (error) {
    console.warn('It is not known what was paid online.', error);
    yield* put(
      currentPromptHasChanged({
        localizedText: 'pos/validation/chargeIsUnknown',
        actions: [
          { localizedText: 'actions/cancel' },
          {
            localizedText: 'ui/tryAgain',
            captureDismiss: true,
            onPress: (dismiss, dispatch) => {
              dismiss?.();
              dispatch?.(again);
            },
          },
        ],
      }),
    );
    return undefined;
  }
}

/** A sale of what was done at the visit. Another one that was begun at the till waits there. */
function* ringUp({ customer, steps, appointment }: CashedAppointment, again: Action): SagaGenerator<boolean> {
  const onlineCharge = yield* call(knownCharge, yield* select(stepsOfVisit, Object.keys(appointment)), again);
  if (onlineCharge === undefined) return false;
  const state = yield* select();
  // A sale that began with the same visit, and was given up halfway, is none to come back to.
  const begun = currentReceipt(state)?.visits.filter(({ isOwn }) => isOwn) ?? [];
  if (sharesSteps(begun, Object.keys(appointment))) yield* put(receiptWasRemovedFromStack({}));
  const lines = visitLines(state, steps);
  const userPaysFees = customerBearsFees(stepsOfVisit(state, Object.keys(appointment)));
  const paymentIntentIds = cardsOfVisit(state, appointment);
  const visit = { appointment, customerId: customer?.id, onlineCharge, userPaysFees, paymentIntentIds };
  yield* put(newReceiptWasAddedToStack({ customer, lines, visits: [ownVisit(visit)] }));
  for (const action of yield* select(addedCards)) yield* put(action);
  return true;
}

/** From the visit straight to its payment, unless the customer could use a reward. */
export function* payAppointment(request: ReturnType<typeof userRequestedVeventPayment>) {
  const { payload } = request;
  if (!(yield* call(ringUp, payload, request))) return;
  yield* put(selectCustomerToEdit({ customerId: payload.customer?.id }));
  const way = appointmentReferer(payload.appointment);
  const rewards = yield* select(currentReceiptUsableRewards);
  const pay = openModal('POSPayment', way);
  if (rewards.length === 0) {
    yield* put(pay);
    return;
  }
  const apply = openModal('POSCurrentSale', { asRoute: true, intent: 'reward', ...way });
  yield* put(
    currentPromptHasChanged(
      forgottenRewardsPrompt(rewards, {
        ignore: (dispatch) => dispatch?.(pay),
        apply: (dispatch) => dispatch?.(apply),
      }),
    ),
  );
}

/** From the visit to a sale to which more can be added. */
export function* openAppointmentSale(request: ReturnType<typeof userRequestedVeventReceipt>) {
  const { payload } = request;
  if (!(yield* call(ringUp, payload, request))) return;
  const { intent, intentId, appointment } = payload;
  yield* put(openModal('POSCurrentSale', { asRoute: true, intent, intentId, ...appointmentReferer(appointment) }));
}

function customerOfVisit(state: State, [first]: readonly Vevent[]) {
  const customer = customerAtTill(state, first?.customer?.id);
  return customer && userUpdatedReceiptCustomer({ customer, phoneCountry: customer.phoneCountry, isPicked: true });
}

/** Nobody is named yet, or only who came with a visit that was taken off again. */
function isForAnybody(state: State): boolean {
  const receipt = currentReceipt(state);
  if (!receipt?.customer) return true;
  const { customer, visits } = receipt;
  const came = stepsOfVisit(state, Object.keys(stepsOf(visits) ?? {}));
  return heldVisits(receipt).length === 0 && came.some((step) => step.customer?.id === customer.id);
}

/** A receipt names one charge, by which it can be given back. */
function saleIsBookedWithCard(state: State): boolean {
  const receipt = currentReceipt(state);
  const held = receipt && stepsOf(heldVisits(receipt));
  return stepsOfVisit(state, Object.keys(held ?? {})).some(isBookedWithCard);
}

/** A visit of today that is added at the till. A sale to nobody yet becomes one to its customer. */
export function* chooseLineAppointment(request: ReturnType<typeof userChoseReceiptLineAppointment>) {
  const { payload } = request;
  const vevents = veventsOf(payload.sequence, yield* select(veventsSelector));
  if (vevents.some(isBookedWithCard) && (yield* select(saleIsBookedWithCard))) {
    const localizedText = 'pos/validation/oneCardForEachSale';
    yield* put(currentPromptHasChanged({ localizedText, actions: [{ localizedText: 'actions/ok' }] }));
    return;
  }
  const onlineCharge = yield* call(knownCharge, vevents, request);
  if (onlineCharge === undefined) return;
  const state = yield* select();
  const customer = isForAnybody(state) && customerOfVisit(state, vevents);
  if (customer) yield* put(customer);
  const steps = initialSteps(vevents).map((step) => stepToLine(step, isStaff(state)));
  const userPaysFees = customerBearsFees(vevents);
  const lines = visitLines(state, steps);
  const paymentIntentIds = cardsOfVisit(state, payload.source);
  const visit = { appointment: payload.source, onlineCharge, userPaysFees, paymentIntentIds };
  yield* put(appointmentWasAddedToReceipt({ lines, ...visit }));
  for (const action of yield* select(addedCards)) yield* put(action);
}
