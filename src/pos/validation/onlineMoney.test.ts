/*
 * Checks what moveOnlineMoney does when a visit that was booked with a card is paid in cash. The
 * real saga runs on a test store, while the modules around it are mocked to read and change one
 * shared object, world. Each case sets world first, then payInCash sells the visit and reports the
 * outcome, and the test compares that and what is left in world.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { veventAddedOrUpdated } from '../../calendar/actions';
import type { Vevent } from '../../calendar/records';
import { currentBusinessChanged, presenceStatusChanged } from '../../core/globalUI/state';
import { startStore } from '../../shell/store.fake';
import { newReceiptWasAddedToStack } from '../sale/actions';
import { EMPTY_RECEIPT } from '../sale/currentReceipt';
import { currentReceiptError } from '../sale/selectors';
import { ownVisit } from '../sale/visits';
import { moveOnlineMoney } from './onlineMoney';
import { prepareReceipt } from './preparation';

/** The payment platform, what this tablet has kept, and the charge that the stored visit names. */
const world = vi.hoisted(() => ({
  kept: undefined as unknown,
  noted: null as string | null,
  refunded: 0,
  // Called for each charge.create. A case replaces it to return a charge or to throw.
  answer: (): unknown => undefined,
}));
vi.mock('../../core/environment', () => ({ env: {} }));
vi.mock('../../data/thisWindow', () => ({ windowName: async () => 'tablet-0', isOpenElsewhere: async () => false }));
vi.mock('../../core/localSettings', async (original) => ({
  ...(await original<object>()),
  // Other reasons find nothing kept, so at most the visit's own charge is open.
  getCardCharge: async ({ reason }: { reason: string }) => (reason === 'visit' ? world.kept : undefined),
  clearCardCharge: async () => void Object.assign(world, { kept: undefined }),
  setChargeRefund: async () => undefined,
  clearChargeRefund: async () => undefined,
}));
vi.mock('../../data/paymentPlatform', () => ({
  askOnlinePayment: async (type: string) => {
    // Adds a fixed sum for each refund, whatever was asked, so a second refund would show as
    // 10400.
    if (type === 'charge.refund') world.refunded += 5200;
    return { response: type === 'charge.create' ? world.answer() : {} };
  },
}));
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  fetchVevent: async () => ({ chargeId: world.noted }),
}));
vi.mock('../../calendar/writing', () => ({
  // Looks at this one path only, so the calendar and visit ids in payInCash must match it. A write
  // of null, or one without this path, clears the noted charge.
  writeTogether: async ({ items }: { items: Record<string, string | null> }) =>
    void Object.assign(world, { noted: items['calendar_vevents/lea/visit/opcid'] ?? null }),
  tellPastDays: function* () {},
}));

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The mocks hold on to this very object, so its fields are reset in place.
  Object.assign(world, { kept: undefined, noted: null, refunded: 0, answer: () => undefined });
});

/**
 * Sells the visit in a fresh store and returns whether the money step let the sale go on, with the
 * error shown on the receipt. World carries over between calls within a test.
 */
async function payInCash(isConnected = true) {
  const store = startStore();
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(presenceStatusChanged({ connected: isConnected }));
  const vevent = { id: 'visit', sequence: 'visit', start: '2026-03-10 10:00', calendars: 'lea', paymentMethod: 'pm' };
  store.dispatch(veventAddedOrUpdated({ veventId: 'visit', calendarId: 'lea', vevent: vevent as Vevent }));
  const lines = [{ serviceId: 'cut', price: 5200 }];
  const visits = [ownVisit({ appointment: { visit: ['lea'] } })];
  // Nothing is paid online here, so the online amount is 0 and the saga takes the branch for
  // visits paid otherwise.
  const sale = { lines, visits, paymentMethods: [{ method: 'cash', amount: 5200 }] };
  store.dispatch(newReceiptWasAddedToStack(sale));
  const receipt = prepareReceipt({ ...EMPTY_RECEIPT, ...sale }, new Map(), 'new');
  const moved = await store.run(() => moveOnlineMoney(receipt, {})).toPromise();
  // Success without a charge is an empty object, which is truthy; a stopped sale gives undefined.
  return [Boolean(moved), currentReceiptError(store.getState())];
}

const charged = { id: 'ch', status: 'succeeded', amount: 5200, amount_refunded: 0 };
/**
 * A request kept without its outcome: the card was asked, and no answer is known.
 */
const unanswered = { request: { idempotent: 'key' } };

// Each row holds the name, the changes to world, the expected pair from payInCash and the sum
// refunded.
test.each<[string, Partial<typeof world>, unknown[], number]>([
  ['was never asked', {}, [true, undefined], 0],
  ['has paid without an answer', { kept: unanswered, noted: 'ch', answer: () => charged }, [true, undefined], 5200],
  [
    'was refused after all',
    {
      kept: unanswered,
      // A thrown string counts as a refusal: no charge exists, so the sale goes on with nothing to
      // refund.
      answer: () => {
        throw 'This card was not left with this visit.';
      },
    },
    [true, undefined],
    0,
  ],
  [
    'still has no answer',
    {
      kept: unanswered,
      // A network error leaves open whether the card has paid, so the sale must stop, unlike after
      // a refusal.
      answer: () => {
        throw new TypeError('Failed to fetch');
      },
    },
    [false, 'cardUnanswered'],
    0,
  ],
  ['was charged by another tablet', { noted: 'fee' }, [false, 'chargedMeanwhile'], 0],
])('a visit paid in cash whose saved card %s', async (_, before, sold, refunded) => {
  Object.assign(world, before);
  expect(await payInCash()).toEqual(sold);
  expect(world.refunded).toBe(refunded);
  // A sale that went through must leave neither a kept request nor a noted charge behind. Stopped
  // sales aren't checked for this.
  if (sold[0]) expect([world.kept, world.noted]).toEqual([undefined, null]);
});

test('without a connection, only a card of which nothing is known holds it up', async () => {
  expect(await payInCash(false)).toEqual([true, undefined]);
  world.kept = unanswered;
  // The kept request alone makes the difference to the call before. The saga stops before it
  // repeats the charge, so world.answer plays no part.
  expect(await payInCash(false)).toEqual([false, 'cardNeedsConnection']);
});
