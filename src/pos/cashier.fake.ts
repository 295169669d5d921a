import { act, fireEvent, renderHook, screen } from '@testing-library/react';
import type { VeventFormState } from '../agenda/form/formState';
import { openVisit } from '../agenda/form/openVisit';
import { useVeventForm, type VeventFormControls } from '../agenda/form/useVeventForm';
import { idsOf } from '../calendar/records';
import { veventsSelector } from '../calendar/state';
import { currentPromptHasChanged } from '../core/globalUI/state';
import type { AgendaItem } from '../core/modalScreens';
import { openModal } from '../core/modals';
import type { Action } from '../core/store/action';
import type { Random } from '../helpers/random.fake';
import { translate } from '../i18n/translation';
import { businessEmittedGiftVouchers } from '../vouchers/giftVouchers';
import * as actions from './sale/actions';
import { customerAtTill } from './sale/customerAtTill';
import { currentReceiptLines, currentReceiptPaymentMethods, currentReceiptTotals } from './sale/selectors';
import { chosenItem, type ItemKey } from './screens/lineItems';
import { isPaidInCash, isTipTyped, toggledTip } from './screens/payment/tip';
import { voucherUse } from './screens/payment/voucherAmount';
import type { Till } from './till.fake';
import { payableAppointmentsSelector } from './visits/payable';

type Item = readonly [key: ItemKey, id: string, add: (where: object) => Action];

const ITEMS: readonly [Item, ...Item[]] = [
  ['serviceId', 'cut', actions.userAddedServiceToReceipt],
  ['serviceId', 'brushing', actions.userAddedServiceToReceipt],
  ['productId', 'oil', actions.userAddedProductToReceipt],
  ['cureId', 'five', actions.userAddedCureToReceipt],
  ['giftVoucherId', 'fifty', actions.userAddedGiftVoucherToReceipt],
];

/** A free place in the agenda. */
const LATER: AgendaItem = { calendarId: 'max', day: '2026-03-10', startTime: 15 * 60 };
const save = (form: VeventFormControls) => form.save();

type Step = readonly [name: string, press: () => unknown];
/** What can be pressed, and how often it is. */
type Offer = readonly (readonly [weight: number, ...step: Step])[];
type Screen = Required<ReturnType<Till['screen']>>;

/** Somebody at the till, who often thinks better of it. */
export function cashier({ dispatch, getState, ...till }: Till, { upTo, pick }: Random) {
  /** What was booked in visits that were cashed from the agenda: such a sale can pay them with another service. */
  const fromAgenda = new Set<string | undefined>();

  const anybody = () => {
    const { phoneCountry, ...customer } = customerAtTill(getState(), pick(['anna', 'berta', null])) ?? {};
    const picked = customer.id ? customer : undefined;
    return [picked ?? null, phoneCountry ?? undefined, picked] as const;
  };
  const anyVisit = () => {
    const visits = [...(payableAppointmentsSelector(getState()) ?? [])];
    return visits[upTo(visits.length)];
  };

  function inSale(sale: Screen['sale']): Offer {
    const lines = currentReceiptLines(getState());
    const [key, id, add] = pick(ITEMS);
    const addItem = () => {
      dispatch(add({}));
      const line = currentReceiptLines(getState()).at(-1) ?? {};
      const item = chosenItem(getState(), { key, id, line });
      dispatch(actions.userRequestedUpdateReceiptLineItem({ lineIndex: lines.length, ...item }));
    };
    const [sequence, source] = anyVisit() ?? [];
    const addVisit = () => {
      if (!sequence || !source) return;
      dispatch(actions.userAddedAppointmentToReceipt({}));
      dispatch(actions.userChoseReceiptLineAppointment({ sequence, source }));
    };
    const changeCustomer = () => {
      const [customer, phoneCountry] = anybody();
      const held = customer && { ...customer, phoneCountry };
      dispatch(actions.userUpdatedReceiptCustomer({ customer: held, phoneCountry, isPicked: true }));
    };
    const always: Offer = [
      [8, `add ${id}`, addItem],
      [sequence ? 3 : 0, `add ${sequence}`, addVisit],
      [2, 'customer', changeCustomer],
      [2, 'look at the agenda', () => till.go(false)],
    ];
    if (lines.length === 0) return always;

    const lineIndex = upTo(lines.length);
    const quantity = upTo(3);
    const count = () => dispatch(actions.userRequestedUpdateReceiptLineQuantity({ lineIndex, quantity }));
    return [
      ...always,
      [16, 'pay', sale.submit],
      [6, `delete line ${lineIndex}`, () => dispatch(actions.userRemovedReceiptLine({ lineIndex }))],
      [1, `${quantity} pieces of line ${lineIndex}`, count],
      [2, 'rewards', sale.applyRewards],
      [sale.canSubmit ? 1 : 0, 'park', sale.park],
    ];
  }

  function atPayment({ left, paid, isPaid, showsTip, tip, setTip, foot, ...payment }: Screen['payment']): Offer {
    const pay = (method: string, amount: number, giftVoucherId?: string) =>
      dispatch(actions.paymentMethodWasAddedToReceipt({ paymentMethod: { method, amount, giftVoucherId } }));
    const voucherId = pick(['gift', 'ofServices']);
    const payWithVoucher = () => {
      const state = getState();
      const usedVouchers = currentReceiptPaymentMethods(state).flatMap(({ giftVoucherId }) => giftVoucherId ?? []);
      const sale = { totals: currentReceiptTotals(state), leftToPay: left, usedVouchers };
      const use = voucherUse(voucherId, businessEmittedGiftVouchers(state).get(voucherId), sale, Date.now());
      if ('amount' in use) pay('giftVoucher', use.amount, voucherId);
    };
    const ways: Offer = [
      [4, 'cash', () => pay('cash', left)],
      [5, 'a note of cash', () => pay('cash', Math.ceil((left + 1) / 5000) * 5000)],
      [4, 'card', () => pay('creditCard', left)],
      [6, 'card with a tip', () => pay('creditCard', left + 300)],
      [3, 'half by card', () => pay('creditCard', Math.ceil(left / 2))],
      [8, `voucher ${voucherId}`, payWithVoucher],
    ];
    const index = { paymentMethodIndex: upTo(paid.payments.length), paymentMethodWasManuallyRemoved: true };
    const takeOff = () => dispatch(actions.paymentMethodWasRemovedFromReceipt(index));
    return [
      ...(isPaid ? [[16, 'Sans ticket', () => payment.submit({})] as const] : ways),
      [paid.payments.length > 0 ? 3 : 0, 'take a payment off', takeOff],
      [showsTip && isPaidInCash(paid) ? 8 : 0, 'tip or not', () => setTip(toggledTip(tip, paid))],
      [showsTip && tip.userPaysTip && isTipTyped(paid) ? 3 : 0, 'type a tip', () => payment.typeTip(100)],
      [2, 'customer', () => payment.setCustomer(...anybody())],
      [1, 'park', foot.park],
      [1, 'quotation', () => dispatch(actions.userRequestedQuotation({ print: true }))],
      [4, 'back', payment.cancel],
    ];
  }

  /** What somebody does in a form of the agenda, one after the other. */
  async function inForm(item: AgendaItem, ...done: readonly ((form: VeventFormControls) => void)[]) {
    const initial = openVisit(getState(), item);
    if (!initial) return;
    const opened = { item, initial, dismiss: () => {} };
    const { result, unmount } = renderHook(() => useVeventForm(opened), { wrapper: till.wrapper });
    for (const press of done) act(() => press(result.current));
    await till.settle();
    unmount();
  }

  function inAgenda(): Offer {
    const { stack } = getState().pos.receiptsStack;
    const takeUp = () => {
      dispatch(actions.userFocusedOnReceipt({ index: upTo(stack.length) }));
      dispatch(openModal('POSCurrentSale', { asRoute: true, restoreReceiptOnCancel: true }));
    };
    const [sequence, source = {}] = anyVisit() ?? [];
    const visit = veventsSelector(getState()).get(idsOf(sequence)[0] ?? '');
    const booked = { id: visit?.id, sequence: Object.keys(source), calendarId: idsOf(visit?.calendars)[0] };
    const chosen = pick(['lea', 'max']);
    const giveAway = (form: VeventFormState) => ({
      ...form,
      steps: form.steps.map((step) => ({ ...step, calendars: [chosen] })),
    });
    const edits: Offer = [
      [3, 'give away', () => inForm(booked, (form) => form.change(giveAway), save)],
      [3, 'move', () => inForm(booked, (form) => form.cut()).then(() => inForm(LATER, (form) => form.paste(), save))],
      [1, 'repeat', () => inForm(booked, (form) => form.setRrule({ freq: 'WEEKLY', byDay: ['TU'] }), save)],
      [6, 'cash', () => inForm(booked, (form) => form.goToPayment()).then(() => fromAgenda.add(visit?.service))],
    ];
    return [
      [6, 'back to the till', () => till.go(true)],
      [stack.length > 0 ? 3 : 0, 'take up a parked sale', takeUp],
      ...(visit ? edits.map(([weight, name, press]) => [weight, `${name} ${sequence}`, press] as const) : []),
    ];
  }

  /** Answers to what is asked above all else. */
  function answers(): Offer {
    const { currentPrompt } = getState().globalUI;
    if (currentPrompt) {
      const close = () => dispatch(currentPromptHasChanged(null));
      const choices = (currentPrompt.actions ?? []).flatMap((action) => (action.captureDismiss ? [action] : []));
      if (choices.length === 0) return [[1, `read ${currentPrompt.localizedText}`, close]];
      return choices.map(({ localizedText, onPress }) => [1, localizedText ?? '', () => onPress(close, dispatch)]);
    }
    const buttons = (name: string) =>
      screen.queryAllByText(new RegExp(translate(`pos/cureWarnings/buttons/${name}`), 'i'));
    return ['apply', 'ignore'].flatMap((name) =>
      buttons(name).map((button) => [1, `${name} the package`, () => fireEvent.click(button)] as const),
    );
  }

  function offered(): Offer {
    const asked = answers();
    if (asked.length > 0) return asked;
    const { sale, payment } = till.screen();
    if (payment) return atPayment(payment);
    if (sale) return inSale(sale);
    return getState().globalUI.currentRoute ? [[1, 'close', till.dismiss]] : inAgenda();
  }

  return {
    fromAgenda,
    nextStep(): Step {
      const all = offered().flatMap(([weight, ...step]) => Array.from({ length: weight }, (): Step => step));
      return all[upTo(all.length)] ?? ['nothing', () => undefined];
    },
  };
}
