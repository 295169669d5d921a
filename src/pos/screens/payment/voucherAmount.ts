import type { EmittedGiftVoucher } from '../../../vouchers/giftVouchers';
import type { ReceiptTotals } from '../../../vouchers/loyalty';
import { isPast } from '../../../vouchers/validity';

interface SaleToPay {
  readonly totals: Pick<ReceiptTotals, 'total' | 'products' | 'services'>;
  readonly leftToPay: number;
  /** Vouchers that pay for it already. */
  readonly usedVouchers: readonly string[];
}

/** What the sale costs of all that the voucher is for. */
export const payableWith = ({ restrict }: EmittedGiftVoucher, totals: SaleToPay['totals']): number =>
  totals[restrict && restrict !== 'none' ? restrict : 'total'];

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
  if (isPast(voucher.expires, now)) return { error: 'isExpired' };
  const { amount: balance = 0, restrict } = voucher;
  if (balance <= 0) return { error: 'amount' };
  const amount = Math.min(leftToPay, balance, payableWith(voucher, totals));
  if (amount > 0) return { amount };
  return { error: restrict && restrict !== 'none' && totals.total > 0 ? `restrict/${restrict}` : null };
}
