import { call, put, select } from 'typed-redux-saga';
import type { CashedAppointment, userRequestedVeventPayment, userRequestedVeventReceipt } from '../../calendar/actions';
import { initialSteps, stepToLine } from '../../calendar/handOver';
import type { Vevent } from '../../calendar/records';
import { veventsSelector } from '../../calendar/state';
import { currentBusinessDefaultCountry } from '../../core/business/selectors';
import { env } from '../../core/environment';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import type { Referer } from '../../core/modalScreens';
import { openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import { STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD } from '../../core/vocabulary';
import { pickedCustomer } from '../../customers/prompt/customer';
import { customerSelector, selectCustomerToEdit } from '../../customers/state';
import { businessLoyaltyPrograms } from '../../vouchers/loyaltyPrograms';
import {
  appointmentWasAddedToReceipt,
  newReceiptWasAddedToStack,
  paymentMethodWasAddedToReceipt,
  receiptWasRemovedFromStack,
  type userChoseReceiptLineAppointment,
  userUpdatedReceiptCustomer,
} from '../sale/actions';
import type { ReceiptAppointment } from '../sale/records';
import {
  currentReceipt,
  currentReceiptAppointment,
  currentReceiptUsableRewards,
  currentReceiptVisits,
} from '../sale/selectors';
import { forgottenRewardsPrompt } from '../screens/rewards';
import { SettlePayment } from '../terminal/actions';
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

const customerPaysFees = (state: State, appointment: ReceiptAppointment): boolean | null =>
  env.enable_user_pays_fees
    ? Object.keys(appointment).some((id) => veventsSelector(state).get(id)?.userPaysFees)
    : null;

/** What readers took for the visit before it had a receipt. The payment platform tells how much that was. */
function* addCardPayments(appointment: ReceiptAppointment) {
  const vevents = yield* select(veventsSelector);
  const ids = Object.keys(appointment).flatMap((id) => vevents.get(id)?.tpeChargeIds?.split(',') ?? []);
  for (const paymentIntentId of new Set(ids.filter(Boolean))) {
    const method = STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD;
    yield* put(paymentMethodWasAddedToReceipt({ paymentMethod: { amount: 0, method, paymentIntentId } }));
    yield* put(SettlePayment({ paymentIntentId }));
  }
}

/** A sale of what was done at the visit. Another one that was begun is parked. */
function* ringUp({ customer, steps, appointment }: CashedAppointment) {
  const state = yield* select();
  // The same visit, given up halfway, is no sale to come back to.
  const isBegunAnew = Object.keys(currentReceiptAppointment(state) ?? {}).some((id) => id in appointment);
  if (isBegunAnew) yield* put(receiptWasRemovedFromStack({}));
  const lines = visitLines(state, steps);
  const userPaysFees = customerPaysFees(state, appointment);
  yield* put(newReceiptWasAddedToStack({ customer, appointment, lines, userPaysFees }));
  yield* call(addCardPayments, appointment);
}

/** From the visit straight to its payment, unless the customer could use a reward. */
export function* payAppointment({ payload }: ReturnType<typeof userRequestedVeventPayment>) {
  yield* call(ringUp, payload);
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
export function* openAppointmentSale({ payload }: ReturnType<typeof userRequestedVeventReceipt>) {
  yield* call(ringUp, payload);
  const { intent, intentId, openFee, appointment } = payload;
  if (openFee) return;
  yield* put(openModal('POSCurrentSale', { asRoute: true, intent, intentId, ...appointmentReferer(appointment) }));
}

/** The customer of a visit, as the till holds him. */
function customerOfVisit(state: State, [first]: readonly Vevent[]) {
  const id = first?.customer?.id;
  const stored = customerSelector(state, { customerId: id });
  if (!id || !stored) return undefined;
  const [programs, defaultCountry] = [businessLoyaltyPrograms(state), currentBusinessDefaultCountry(state)];
  const { customer, country } = pickedCustomer(id, stored, { programs, isSale: true, defaultCountry });
  return userUpdatedReceiptCustomer({ customer: { ...customer, phoneCountry: country }, phoneCountry: country });
}

/** Nobody is named yet, or only who came with a visit that was taken off again. */
function isForAnybody(state: State): boolean {
  const { customer, appointment } = currentReceipt(state) ?? {};
  if (!customer) return true;
  const comesWithVisit = (id: string) => veventsSelector(state).get(id)?.customer?.id === customer.id;
  return !currentReceiptVisits(state) && Object.keys(appointment ?? {}).some(comesWithVisit);
}

/** A visit of today that is added at the till. A sale to nobody yet becomes one to its customer. */
export function* chooseLineAppointment({ payload }: ReturnType<typeof userChoseReceiptLineAppointment>) {
  const state = yield* select();
  const vevents = veventsOf(payload.sequence, veventsSelector(state));
  const customer = isForAnybody(state) && customerOfVisit(state, vevents);
  if (customer) yield* put(customer);
  const steps = initialSteps(vevents).map((step) => stepToLine(step, isStaff(state)));
  yield* put(appointmentWasAddedToReceipt({ lines: visitLines(state, steps), appointment: payload.source }));
}
