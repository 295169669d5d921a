import { beforeEach, expect, test, vi } from 'vitest';
import { alreadyPaid, refundCharge, refundNames } from './charges';

const ask = vi.hoisted(() => vi.fn());
vi.mock('../core/environment', () => ({ env: { enable_user_pays_fees: true } }));
vi.mock('../data/paymentPlatform', () => ({ askOnlinePayment: ask }));
beforeEach(() => {
  ask.mockReset().mockResolvedValue({ response: { amount: 5300, amount_refunded: 1000, application_fee_amount: 100 } });
});

test.each([
  [{}, 'cancellation', undefined],
  [{ isDeposit: true }, 'cancellationDeposit', undefined],
  [{ type: 'cancel', isFull: true }, 'lateCancellationPrepayment', 'prepaymentLatecancellationFullFromPro'],
  [{ type: 'noshow', isDeposit: true }, 'noShowDeposit', 'prepaymentNoshowPartialFromPro'],
] as const)('a refund %o is named', (kind, refundType, alterationType) => {
  expect(refundNames(kind)).toEqual({ refundType, ...(alterationType && { alterationType }) });
});

test('all goes back without an amount, and a refund of nothing is never sent', async () => {
  await refundCharge({ chargeId: 'ch', businessId: 'b' });
  expect(ask).toHaveBeenCalledWith(
    'charge.refund',
    'b',
    expect.objectContaining({ amount: null, noHandleFees: false }),
  );
  await expect(refundCharge({ chargeId: 'ch', businessId: 'b', amount: 0 })).rejects.toThrow();
  expect(ask).toHaveBeenCalledOnce();
});

test('what has been paid is known or a failure, never a guess', async () => {
  expect(await alreadyPaid('ch', 'b', true)).toBe(4200);
  expect(await alreadyPaid('ch', 'b', false)).toBe(4300);
  ask.mockRejectedValue(new Error('gone'));
  await expect(alreadyPaid('ch', 'b', false)).rejects.toThrow('gone');
});
