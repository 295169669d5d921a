import type { EmittedGiftVoucher } from '../../../vouchers/giftVouchers';
import type { ReceiptTotals } from '../../../vouchers/loyalty';

interface SaleToPay {
  readonly totals: Pick<ReceiptTotals, 'total' | 'products' | 'services'>;
  readonly leftToPay: number;
  /** Vouchers that pay for it already. */
  readonly usedVouchers: readonly string[];
}

type Use = { readonly amount: number } | { readonly error: string | null };

/** How much of a voucher can pay the sale, or the end of the key that says why it can't. */
export function voucherUse(
  voucherId: string,
  voucher: EmittedGiftVoucher | undefined,
  { totals, leftToPay, usedVouchers }: SaleToPay,
  now: number,
): Use {
  if (!voucher) return { error: 'noneSelected' };
  if (usedVouchers.includes(voucherId)) return { error: 'alreadyUsed' };
  const wholeSeconds = Math.floor(now / 1000) * 1000;
  if (voucher.expires && wholeSeconds >= voucher.expires) return { error: 'isExpired' };
  const { amount: balance = 0, restrict } = voucher;
  if (balance <= 0) return { error: 'amount' };
  const scope = restrict && restrict !== 'none' ? restrict : 'total';
  const amount = Math.min(leftToPay, balance, totals[scope]);
  if (amount > 0) return { amount };
  return { error: scope !== 'total' && totals.total > 0 ? `restrict/${scope}` : null };
}
