import type { PromptRecord } from '../../core/globalUI/records';
import { businessAllCures } from '../../vouchers/cures';
import { emittedGiftVouchersSelector } from '../../vouchers/giftVouchers';
import { curePrompt, giftVoucherPrompt } from '../sale/itemPrompts';
import { creditedCures } from '../validation/consequences/cures';
import { type CancellationAtHand, summed } from '../validation/consequences/sale';

/** Tells what vouchers and packages hold again after a cancellation. */
export function cancellationPrompts(cancellation: CancellationAtHand): PromptRecord[] {
  const { state, request } = cancellation;
  const vouchers = emittedGiftVouchersSelector(state);
  const refunded = summed(
    request.paymentMethods.flatMap(({ giftVoucherId, amount }) => (giftVoucherId ? [[giftVoucherId, amount]] : [])),
  );
  return [
    ...[...refunded].flatMap(([id, amount]) => {
      const voucher = vouchers.get(id);
      return voucher ? [giftVoucherPrompt({ ...voucher, amount: (voucher.amount ?? 0) + amount })] : [];
    }),
    ...creditedCures(cancellation).map(({ cure, visits }) =>
      curePrompt({
        name: businessAllCures(state).get(cure.modelId ?? '')?.name,
        quantity: (cure.quantity ?? 0) + visits,
        expires: cure.expires,
      }),
    ),
  ];
}
