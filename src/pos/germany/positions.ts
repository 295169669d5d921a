import { amountOf } from '../../helpers/sums';
import { rateAsPercent, type StoredReceipt, type StoredReceiptLine, type Tip, withoutVAT } from '../receipt';

/** The part of a receipt that the fiscal service is told. */
export interface FiscalReceipt extends Pick<StoredReceipt, 'lines' | 'vatRates' | 'tip'> {
  readonly paymentMethods: readonly {
    readonly method: string | null;
    readonly amount: number;
    readonly giftVoucherId?: string | null;
    readonly cureId?: string | null;
  }[];
}

/** Rates of VAT have a letter each, the lowest one first. */
const GROUPS_OF_RATES = 'ACDEFGH';
const GROUP_OF_TIPS = 'B';

const distinctRates = (lines: readonly StoredReceiptLine[]): readonly number[] =>
  [...new Set(lines.map(({ vatRate }) => vatRate))].sort((one, other) => one - other);

const groupOf = (index: number): string => GROUPS_OF_RATES.charAt(index);

interface TipShare {
  readonly amount: number;
  /** Whoever owns the salon pays VAT on tips. */
  readonly isOwners: boolean;
}

function tipShares(tip: Tip | null | undefined): readonly TipShare[] {
  if (!tip) return [];
  const shares = Object.entries(tip.calendars ?? {});
  if (shares.length === 0) return [{ amount: tip.amount, isOwners: false }];
  return shares.map(([calendarId, amount]) => ({ amount, isOwners: calendarId === tip.ownerCalendar }));
}

export const fiscalTotal = ({ lines, tip }: Pick<FiscalReceipt, 'lines' | 'tip'>): number =>
  lines.reduce((sum, { price }) => sum + price, 0) + amountOf(tipShares(tip));

const fullPrice = ({ price, priceBeforeDiscount }: StoredReceiptLine): number => priceBeforeDiscount || price;

/** What was sold, what was taken off, and the tips. */
export function buildPosA({ lines, tip }: Pick<FiscalReceipt, 'lines' | 'tip'>, deviceId: string) {
  const rates = distinctRates(lines);
  const sold = lines.map((line, index) => ({
    type: 'Pos',
    positionType: line.giftVoucherId || line.cureId ? 'Vou' : undefined,
    positionNumber: index,
    description: line.title,
    taxGroup: groupOf(rates.indexOf(line.vatRate)),
    amount: fullPrice(line),
    quantity: line.quantity,
    deviceId,
    vouN: line.giftVoucherId || line.cureId || undefined,
  }));
  const discounts = rates.flatMap((rate, index) => {
    const amount = lines.reduce((sum, line) => (line.vatRate === rate ? sum + line.price - fullPrice(line) : sum), 0);
    const discount = { type: 'Mod', positionNumber: '*', description: 'Discount', quantity: 1 };
    return amount === 0 ? [] : [{ ...discount, taxGroup: groupOf(index), amount }];
  });
  const tips = tipShares(tip).map(({ amount, isOwners }, index) => ({
    positionType: 'Tip',
    positionNumber: lines.length + 1 + index,
    description: 'Tip',
    taxGroup: isOwners ? groupOf(0) : GROUP_OF_TIPS,
    amount,
  }));
  return [...sold, ...discounts, ...tips];
}

export const buildPayA = (paymentMethods: FiscalReceipt['paymentMethods']) =>
  paymentMethods.map(({ method, amount, giftVoucherId, cureId }) => ({
    description: method,
    amount,
    paymentMethodType: method,
    vouN: giftVoucherId || cureId || undefined,
  }));

/** The sums of each group. */
export function buildTaxA(vatRates: StoredReceipt['vatRates'] = [], tip?: Tip | null) {
  const shares = tipShares(tip);
  const owners = amountOf(shares.filter(({ isOwners }) => isOwners));
  const others = amountOf(shares.filter(({ isOwners }) => !isOwners));
  const rates = vatRates.map(({ rate, vatExcluded, vatTotal, total }, index) => {
    const tipped = index === 0 ? owners : 0;
    const tippedNet = withoutVAT(tipped, rate);
    return {
      taxGroup: groupOf(index),
      taxPercent: rateAsPercent(rate),
      net: vatExcluded + tippedNet,
      taxAmount: vatTotal + tipped - tippedNet,
      amount: total + tipped,
    };
  });
  const tips = { taxGroup: GROUP_OF_TIPS, taxPercent: 0, net: others, taxAmount: 0, amount: others };
  return tip ? [...rates, tips] : rates;
}
