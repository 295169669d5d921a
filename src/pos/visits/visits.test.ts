/*
 * Plays whole scenes of visits at the till against a started store: openSalon fills it with five
 * visits, a test dispatches what the agenda or the till would, and the outcome is read through
 * selectors, the route or the prompt. A visit is changed by dispatching veventAddedOrUpdated again
 * with the same id, mostly on a copy of the stored entry, so changes add up within a test. The
 * validation of receipts is replaced by a function that notes its requests in register and answers
 * as register says, which lets the last test have a sale accepted and then refused.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { userRequestedVeventPayment, userRequestedVeventReceipt, veventAddedOrUpdated } from '../../calendar/actions';
import type { Vevent } from '../../calendar/records';
import { stepsOfVisit, veventsSelector } from '../../calendar/state';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessChanged, currentTimeChanged } from '../../core/globalUI/state';
import { customerHasBeenAddedOrUpdated } from '../../customers/state';
import { startStore } from '../../shell/store.fake';
import * as actions from '../sale/actions';
import { currentReceipt, currentReceiptVisits } from '../sale/selectors';
import { saleSideEffects } from '../sideEffects';
import { SettlePayment } from '../terminal/actions';
import { payableAppointmentsSelector, payableRows } from './payable';
import { keepReceipt } from './prepaymentRefund';

/**
 * Vitest lifts the mock factories above the imports. vi.hoisted lifts this object with them, so
 * that it exists when they run.
 */
const register = vi.hoisted(() => ({ takesSales: true, sold: [] as unknown[] }));
vi.mock('../../core/environment', () => ({ env: {} }));
vi.mock('../validation/validation', () => ({
  validateReceipt: async (request: unknown) => {
    // The request is kept whole, so that a test can compare the payload that keepReceipt has
    // passed. The answer decides its path: true ends it with undefined, false makes it take the
    // receipt away again.
    register.sold.push(request);
    return register.takesSales;
  },
}));

/**
 * Does nothing until openSalon puts the stop of its store here, so afterEach also works when a
 * test fails before that.
 */
let stop = () => {};
afterEach(() => {
  stop();
  vi.useRealTimers();
});

const TODAY = '2026-03-10';
/**
 * Only morning and afternoon are payable on TODAY: paid has a receipt, cancelled has deletedAt,
 * and tomorrow is filed under another day. Afternoon is entered before morning, while the rows are
 * expected the other way round. Its blanks test the trimming: " Essai " and " " become "Essai",
 * with no space at the end.
 */
const visits: Record<string, Partial<Vevent>> = {
  afternoon: { start: `${TODAY} 14:00`, calendars: 'max', title: ' Essai ', comment: ' ' },
  morning: {
    start: `${TODAY} 09:30`,
    customer: { id: 'zoe', name: 'Zoé' },
    price: 5200,
    comment: 'Vom Kunden hinterlassener Kommentar : Frange',
  },
  paid: { start: `${TODAY} 09:00`, receipt: { periodId: 'p', id: 'r' } },
  cancelled: { start: `${TODAY} 09:00`, deletedAt: 5 },
  tomorrow: { start: '2026-03-11 09:00' },
};

async function openSalon(countryCode = 'FR') {
  // The clock is set before the store learns the time, because the payable visits are looked up by
  // the current day. A date string with a time but no offset is read as local, so the day is TODAY
  // in whatever zone the test runs.
  vi.useFakeTimers({ now: new Date(`${TODAY}T08:00`) });
  const store = startStore(saleSideEffects);
  stop = store.stop;
  store.dispatch(currentTimeChanged());
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  const business = { countryCode, services: { cuts: { name: 'Coupes', children: { cut: { name: 'Coupe' } } } } };
  store.dispatch(businessHasLoaded({ id: 'salon', isCurrent: true, business }));
  store.dispatch(
    customerHasBeenAddedOrUpdated({ businessId: 'salon', customerId: 'zoe', customer: { name: 'Zoé Testier' } }),
  );
  // Each visit gets its own id as sequence and so has a single step. The visit's own fields are
  // spread last and win over the defaults: afternoon is filed under "max", the others under "lea".
  for (const [veventId, vevent] of Object.entries(visits)) {
    const { calendars: calendarId = 'lea' } = vevent;
    const whole = { service: 'cut', duration: 30, sequence: veventId, calendars: calendarId, ...vevent };
    store.dispatch(veventAddedOrUpdated({ veventId, calendarId, vevent: whole }));
  }
  return store;
}

it('offers what can still be cashed today, the earliest first, for everybody or for one person', async () => {
  const { getState, dispatch } = await openSalon();
  // Reads the state anew at each call. The translation answers each key with "Client : ", which is
  // why the German prefix of the morning comment is expected to turn into "Client : Frange".
  const rows = (calendarId: string | null = null) => {
    const state = getState();
    return payableRows(
      payableAppointmentsSelector(state) ?? new Map(),
      veventsSelector(state),
      calendarId,
      () => 'Client : ',
    );
  };
  expect(rows().map(({ sequence }) => sequence)).toEqual(['morning', 'afternoon']);
  // The sources are { morning: ["lea"] } and { afternoon: ["max"] }, so the filter by calendar
  // leaves one row for "max".
  expect(rows('max')).toHaveLength(1);
  expect(rows().map(({ appointment }) => appointment.comment)).toEqual(['Client : Frange', 'Essai']);
  for (const id of ['morning', 'afternoon']) {
    dispatch(actions.userChoseReceiptLineAppointment({ sequence: id, source: { [id]: ['lea'] } }));
  }
  // Both ids are now part of the sale and are skipped by id, whatever calendar the action named.
  // With nothing left, the selector answers null and not an empty map.
  expect(payableAppointmentsSelector(getState())).toBeNull();
});

it('a visit that is chosen at the till brings its services and, when nobody was named yet, its customer', async () => {
  const { getState, dispatch } = await openSalon();
  const choose = (id: string) =>
    dispatch(actions.userChoseReceiptLineAppointment({ sequence: id, source: { [id]: ['lea'] } }));
  dispatch(actions.userAddedAppointmentToReceipt({}));
  choose('morning');
  choose('afternoon');
  // The afternoon visit names nobody and leaves the customer of the first one in place. "Zoé
  // Testier" comes from the customer's record, since the visit itself says only "Zoé". A visit
  // without a price becomes a line of 0.
  expect(currentReceipt(getState())).toMatchObject({
    customer: { id: 'zoe', name: 'Zoé Testier' },
    lines: [
      { serviceId: 'cut', title: 'Coupe', price: 5200, vatRate: 0.2 },
      { serviceId: 'cut', price: 0 },
    ],
  });
});

it('a visit that was chosen by mistake and taken off again leaves with its customer and its card', async () => {
  const { getState, dispatch } = await openSalon();
  const choose = (id: string) =>
    dispatch(actions.userChoseReceiptLineAppointment({ sequence: id, source: { [id]: ['lea'] } }));
  dispatch(customerHasBeenAddedOrUpdated({ businessId: 'salon', customerId: 'ida', customer: { name: 'Ida' } }));
  // Gives the afternoon visit a customer of its own, so that the end of the test can tell whether
  // Zoé has really left the sale.
  const vevent = {
    ...visits['afternoon'],
    service: 'cut',
    duration: 30,
    sequence: 'afternoon',
    customer: { id: 'ida' },
  };
  dispatch(veventAddedOrUpdated({ veventId: 'afternoon', calendarId: 'max', vevent }));
  // The charge id on the visit is what brings a payment into the sale once the visit is chosen.
  const paid = { ...veventsSelector(getState()).get('morning'), tpeChargeIds: 'pi' };
  dispatch(veventAddedOrUpdated({ veventId: 'morning', calendarId: 'lea', vevent: paid }));
  choose('morning');
  expect(currentReceipt(getState())?.paymentMethods).toMatchObject([{ paymentIntentId: 'pi' }]);
  // This is the only line of the visit. Without it, the payment "pi" must go too, or it would
  // count for whatever is sold next.
  dispatch(actions.userRemovedReceiptLine({ lineIndex: 0 }));
  expect(currentReceipt(getState())?.paymentMethods).toEqual([]);
  expect([...(payableAppointmentsSelector(getState()) ?? [])].map(([id]) => id).sort()).toEqual([
    'afternoon',
    'morning',
  ]);
  dispatch(actions.userAddedAppointmentToReceipt({}));
  choose('afternoon');
  const receipt = currentReceipt(getState());
  // The action named "lea", but the sale holds "max", the calendar of the stored entry.
  expect(currentReceiptVisits(getState())).toEqual({ afternoon: ['max'] });
  expect(receipt?.customer).toMatchObject({ id: 'ida' });
});

it('whoever has opened the wrong visit in the agenda and takes its lines off cashes only the one that is chosen then', async () => {
  const { getState, dispatch } = await openSalon();
  const appointment = { morning: ['lea'] };
  const steps = [{ serviceId: 'cut', price: 5200 }];
  dispatch(userRequestedVeventReceipt({ steps, appointment, customer: { id: 'zoe' }, intent: 'product' }));
  // Morning is at the till already, which leaves afternoon. Once its line is removed, both can be
  // cashed again, hence 2 below.
  expect(payableAppointmentsSelector(getState())?.size).toBe(1);
  dispatch(actions.userRemovedReceiptLine({ lineIndex: 0 }));
  expect(payableAppointmentsSelector(getState())?.size).toBe(2);
  dispatch(actions.userAddedAppointmentToReceipt({}));
  dispatch(actions.userChoseReceiptLineAppointment({ sequence: 'afternoon', source: { afternoon: ['max'] } }));
  expect(currentReceiptVisits(getState())).toEqual({ afternoon: ['max'] });
});

it('a sale that comes back tells at once when a colleague has cashed or moved its visit', async () => {
  const { getState, dispatch } = await openSalon();
  const told = () => getState().globalUI.currentPrompt?.localizedText;
  // The change has to fall between leaving and coming back, because the return is what the prompts
  // are expected from. The entry is read from the store each time, so an earlier change stays
  // until a later one overrides it.
  const comeBack = (change: Partial<Vevent>) => {
    const vevent = { ...veventsSelector(getState()).get('morning'), ...change };
    dispatch(actions.userLeftTill());
    dispatch(veventAddedOrUpdated({ veventId: 'morning', calendarId: 'lea', vevent }));
    dispatch(actions.userCameBackToTill());
  };
  dispatch(actions.userChoseReceiptLineAppointment({ sequence: 'morning', source: { morning: ['lea'] } }));
  comeBack({ comment: 'late' });
  expect(told()).toBeUndefined();
  comeBack({ receipt: { periodId: 'p', id: 'r' } });
  expect(told()).toBe('pos/validation/visitIsCashed');
  // A copy under another id with the same start, service and customer: this is what replacedSteps
  // looks for when a step is gone. It must be stored before the original is deleted, and its
  // receipt is cleared because the original has one by now.
  const pasted = { ...veventsSelector(getState()).get('morning'), id: 'pasted', sequence: 'pasted', receipt: null };
  dispatch(veventAddedOrUpdated({ veventId: 'pasted', calendarId: 'max', vevent: { ...pasted, calendars: 'max' } }));
  // Clearing the receipt undoes the step before, so that the visit counts as replaced and not as
  // cashed.
  comeBack({ receipt: null, deletedAt: 5 });
  expect(told()).toBe('pos/validation/visitIsReplaced');
});

// The second value is the visit that a colleague cashes, the third what the sale still holds once
// its lines are gone and an amount is sold.
it.each([
  ['with which the sale began', 'morning', null],
  ['that was chosen at the till', 'afternoon', { morning: ['lea'] }],
])('once told that a colleague has cashed the visit %s, something else is sold without it', async (_, cashed, paid) => {
  const { getState, dispatch } = await openSalon();
  const steps = [{ serviceId: 'cut', price: 5200, comingFromAppointment: true }];
  dispatch(userRequestedVeventReceipt({ steps, appointment: { morning: ['lea'] }, customer: { id: 'zoe' } }));
  dispatch(actions.userChoseReceiptLineAppointment({ sequence: 'afternoon', source: { afternoon: ['max'] } }));
  const vevent = { ...veventsSelector(getState()).get(cashed), receipt: { periodId: 'p', id: 'r' } };
  dispatch(actions.userLeftTill());
  dispatch(veventAddedOrUpdated({ veventId: cashed, calendarId: 'lea', vevent }));
  dispatch(actions.userCameBackToTill());
  // Being told changes nothing in the sale by itself: both visits stay until their lines are taken
  // off.
  expect(currentReceiptVisits(getState())).toEqual({ morning: ['lea'], afternoon: ['max'] });
  // The last line goes first, so that index 0 still means the morning line afterwards.
  dispatch(actions.userRemovedReceiptLine({ lineIndex: 1 }));
  dispatch(actions.userRemovedReceiptLine({ lineIndex: 0 }));
  dispatch(actions.userAddedAmountToReceipt({ amount: 3400 }));
  expect(currentReceiptVisits(getState())).toEqual(paid);
});

it('a visit is paid from its form, to which leads the way back; begun anew, it is no second sale', async () => {
  const { getState, dispatch } = await openSalon();
  const steps = [{ serviceId: 'cut', price: 5200 }, { price: 100 }];
  const request = { steps, appointment: { morning: ['lea'] }, customer: { id: 'zoe', name: 'Zoé' } };
  dispatch(userRequestedVeventPayment(request));
  dispatch(userRequestedVeventPayment(request));
  const { receiptsStack } = getState().pos;
  expect(receiptsStack.stack).toEqual([]);
  // toMatchObject compares the length of arrays too, so the step of 100 without a service has made
  // no line.
  expect(receiptsStack.currentReceipt).toMatchObject({ lines: [{ title: 'Coupe', price: 5200 }] });
  const initialVevent = { id: 'morning', sequence: ['morning'], calendarId: 'lea' };
  const referer = { name: 'VeventForm', props: { initialVevent } };
  expect(getState().globalUI.currentRoute).toMatchObject({ name: 'POSPayment', props: { referer } });

  // The same visit with an intent leads to the sale instead of the payment, with the same way
  // back.
  dispatch(userRequestedVeventReceipt({ ...request, intent: 'product', intentId: 'oil' }));
  expect(getState().globalUI.currentRoute).toMatchObject({
    name: 'POSCurrentSale',
    props: { intentId: 'oil', referer },
  });
});

it('whoever looks at the payment of a visit that is at the till finds it there again, with all that was added to it', async () => {
  const { getState, dispatch } = await openSalon();
  dispatch(actions.userChoseReceiptLineAppointment({ sequence: 'morning', source: { morning: ['lea'] } }));
  dispatch(actions.userAddedAmountToReceipt({ amount: 500, title: 'Divers' }));
  // The request carries only the service of the visit. If it replaced the sale at hand, "Divers"
  // would be lost.
  dispatch(userRequestedVeventPayment({ steps: [{ serviceId: 'cut' }], appointment: { morning: ['lea'] } }));
  dispatch(actions.receiptWasRemovedFromStack({}));
  dispatch(actions.userCameBackToTill());
  expect(currentReceipt(getState())?.lines.map(({ title }) => title)).toEqual(['Coupe', 'Divers']);
});

it('a sale takes one visit with a card, also while nothing is sold of the one with which it began', async () => {
  const { getState, dispatch } = await openSalon();
  for (const id of ['morning', 'afternoon']) {
    const vevent = { ...veventsSelector(getState()).get(id), paymentMethod: `card of ${id}` };
    dispatch(veventAddedOrUpdated({ veventId: id, calendarId: 'lea', vevent }));
  }
  const steps = [{ serviceId: 'cut', price: 5200 }];
  dispatch(userRequestedVeventReceipt({ steps, appointment: { morning: ['lea'] }, intent: 'product' }));
  dispatch(actions.userAddedProductToReceipt({ productId: 'oil', product: { title: 'Huile', price: 1690 } }));
  // The oil remains, so the sale isn't empty and the card of the morning visit still belongs to
  // it. That is why the afternoon visit, with another card, is refused.
  dispatch(actions.userRemovedReceiptLine({ lineIndex: 0 }));
  dispatch(actions.userChoseReceiptLineAppointment({ sequence: 'afternoon', source: { afternoon: ['max'] } }));
  expect(getState().globalUI.currentPrompt?.localizedText).toBe('pos/validation/oneCardForEachSale');
});

it.each([
  ['from its form', userRequestedVeventPayment({ steps: [{ serviceId: 'cut' }], appointment: { morning: ['lea'] } })],
  ['at the till', actions.userChoseReceiptLineAppointment({ sequence: 'morning', source: { morning: ['lea'] } })],
])('a visit that cards have paid already brings these payments, %s', async (_, cashing) => {
  const { getState, dispatch, passed } = await openSalon();
  const vevent = { ...visits['morning'], service: 'cut', duration: 30, sequence: 'morning', tpeChargeIds: 'pi1,pi2' };
  dispatch(veventAddedOrUpdated({ veventId: 'morning', calendarId: 'lea', vevent }));
  dispatch(cashing);
  expect(currentReceipt(getState())?.paymentMethods.map(({ paymentIntentId }) => paymentIntentId)).toEqual([
    'pi1',
    'pi2',
  ]);
  // The second charge is checked because settling just the first would leave the other payment
  // open.
  expect(passed).toContainEqual(SettlePayment({ paymentIntentId: 'pi2' }));
});

// With a rate of 50, prices of 5200 and 400 give fees of 2600 and 200. Their sum is the 2800 kept,
// so they are the lines. A deposit of 1560 differs from that sum and is split by price: 1560 ×
// 5200 / 5600 rounds to 1449, and the second line gets the remaining 111.
it.each([
  ['the fee of a saved card', { kept: 2800, onlineCharge: null }, [2600, 200], { absent: 'noshow' }],
  [
    'a deposit',
    { kept: 1560, onlineCharge: { id: 'ch', amount: 1560, fee: 0 } },
    [1449, 111],
    { skipOnlinePayment: true },
  ],
])('what a salon keeps gets a receipt whose lines add up: %s', async (_, part, lines, request) => {
  const { getState, dispatch, run } = await openSalon('DE');
  const brushing = { ...visits['morning'], service: 'cut', duration: 30, sequence: 'morning,brushing', price: 400 };
  // Both entries share the sequence "morning,brushing" and so are steps of one visit. The price of
  // each replaces the 400 that the spread brings.
  for (const [veventId, price] of Object.entries({ morning: 5200, brushing: 400 })) {
    const vevent = { ...brushing, price, noshowRate: 50, calendars: 'lea' };
    dispatch(veventAddedOrUpdated({ veventId, calendarId: 'lea', vevent }));
  }
  const vevents = stepsOfVisit(getState(), ['morning', 'brushing']);
  // The register is shared by all tests of the file, so each case empties it and accepts sales
  // again.
  Object.assign(register, { takesSales: true, sold: [] });
  const keep = () => run(() => keepReceipt({ vevents, why: 'noshow', ...part })).toPromise();
  expect(await keep()).toBeUndefined();
  const receipt = currentReceipt(getState());
  expect(receipt?.lines.map(({ price }) => price)).toEqual(lines);
  expect(receipt?.paymentMethods).toMatchObject([{ method: 'online', amount: part.kept }]);
  // A deposit has been paid before, so the online payment is skipped. Without one, the reason of
  // absence is passed instead.
  expect(register.sold).toEqual([{ payload: { fromFees: true, ...request } }]);

  // The register refuses: somebody else's sale, which was at hand before, is still there.
  Object.assign(register, { takesSales: false });
  // The replaced validation leaves no error in the state, so keepReceipt falls back to its general
  // key.
  expect(await keep()).toBe('noReceiptOfFee');
  expect(currentReceipt(getState())).toBeUndefined();
});
