/*
 * Adds four tips to an empty record with addTips and checks amounts and counts by calendar and way
 * of paying; the receipt whose tip is null adds nothing.
 */
import { expect, it } from 'vitest';
import { addTips, type TipsByCalendar } from './tips';

it('counts a shared tip for each, one without a way of paying as cash, and one for nobody apart', () => {
  const tips: TipsByCalendar = {};
  const receipt = { lines: [] };
  addTips(tips, {
    receipts: Object(
      [
        { amount: 500, calendars: { anna: 300, ben: 200 }, paymentMethod: 'creditCard' },
        { amount: 200, calendars: { anna: 200 }, paymentMethod: 'creditCard' },
        { amount: 100 },
        null,
      ].map((tip) => ({ ...receipt, tip })),
    ),
  });
  // Anna's 300 and 200 make 500 in two tips, while the shared tip also counts once for Ben.
  expect(tips).toEqual({
    anna: { creditCard: { amount: 500, count: 2 } },
    ben: { creditCard: { amount: 200, count: 1 } },
    resources: { cash: { amount: 100, count: 1 } },
  });
});
