import { AMOUNT_DISCOUNT_TYPE } from '../../core/vocabulary';
import { type LineDiscount, type ReceiptDiscount, staffOf } from '../receipt';
import type { LineItem } from './actions';
import type { CurrentReceipt, CurrentReceiptLine, CurrentReceiptLineStep } from './records';
import { sellsNothing } from './visits';

/** A line, and the place where it, or the line of which it is a part, stood before. */
export interface PlacedLine {
  readonly line: CurrentReceiptLine;
  readonly from: number;
}

/** Discounts of single lines are kept by the places of the lines, and go with them. */
function movedDiscounts(discount: ReceiptDiscount, placed: readonly PlacedLine[]): ReceiptDiscount {
  const { lines } = discount;
  if (!lines) return discount;
  const moved = placed.flatMap(({ from }, index): [string, LineDiscount][] => {
    const found = lines[from];
    if (!found) return [];
    // An amount is taken off once, however many parts a line has now.
    const isCounted =
      found.type !== AMOUNT_DISCOUNT_TYPE || !placed.slice(index + 1).some((other) => other.from === from);
    return isCounted ? [[String(index), found]] : [];
  });
  return { ...discount, lines: Object.fromEntries(moved) };
}

/** The one way in which lines change their places. */
export const withPlacedLines = (receipt: CurrentReceipt, placed: readonly PlacedLine[]): CurrentReceipt => ({
  ...receipt,
  lines: placed.map(({ line }) => line),
  ...(receipt.discounts && { discounts: receipt.discounts.map((discount) => movedDiscounts(discount, placed)) }),
});

export function withoutLines(
  receipt: CurrentReceipt,
  isRemoved: (line: CurrentReceiptLine, index: number) => boolean,
): CurrentReceipt {
  if (!receipt.lines.some(isRemoved)) return receipt;
  const placed = receipt.lines.map((line, from) => ({ line, from }));
  return withPlacedLines(
    receipt,
    placed.filter(({ line, from }) => !isRemoved(line, from)),
  );
}

/** The sale without what it shows and doesn't sell. */
export const soldPart = (receipt: CurrentReceipt): CurrentReceipt => withoutLines(receipt, sellsNothing);

/** A place that the sale doesn't have changes nothing. */
export function changeLine(
  receipt: CurrentReceipt,
  lineIndex: number,
  change: (line: CurrentReceiptLine) => CurrentReceiptLine,
): CurrentReceipt {
  const line = receipt.lines[lineIndex];
  const changed = line && change(line);
  return changed && changed !== line ? { ...receipt, lines: receipt.lines.with(lineIndex, changed) } : receipt;
}

/** Who sold the last line: a new line is taken to be of the same person. */
export function defaultLineSeller(lines: readonly (CurrentReceiptLine | CurrentReceiptLineStep)[]): string | undefined {
  for (const line of lines.toReversed()) {
    const found = sellerOfLine(line);
    if (found) return found;
  }
  return undefined;
}

function sellerOfLine(line: CurrentReceiptLine | CurrentReceiptLineStep): string | undefined {
  if (line.sellers) return line.sellers[0];
  if ('steps' in line && line.steps) return defaultLineSeller(line.steps);
  return line.seller ?? ('calendars' in line && line.calendars ? staffOf(line.calendars)[0] : undefined);
}

/** Everybody who sold a line or did a step. */
export const sellersOf = ({
  sellers,
  seller,
}: Pick<CurrentReceiptLineStep, 'seller' | 'sellers'>): readonly string[] =>
  sellers?.length ? sellers : seller ? [seller] : [];

/** What the steps of a service come to; those without a price count in the line's own. */
export const stepsPrice = (steps: readonly CurrentReceiptLineStep[]): number =>
  steps.reduce((sum, { price }) => sum + (price ?? 0), 0);

const hasPrice = ({ price }: CurrentReceiptLineStep): boolean => price !== undefined && price !== null;

interface Counted {
  readonly price?: number | null;
  readonly unitPrice?: number | null;
}

/** Without a single piece the price is 0, and that of a piece is kept to come back to. */
const priceFor = (quantity: number, unit: number): Counted => ({
  price: unit * quantity,
  unitPrice: quantity === 0 ? unit : undefined,
});

const unitOf = ({ price, unitPrice }: Counted, quantity: number): number =>
  quantity === 0 ? (unitPrice ?? 0) : (price ?? 0) / quantity;

export function withQuantity(line: CurrentReceiptLine, quantity: number): CurrentReceiptLine {
  const former = line.quantity ?? 1;
  if (quantity === former) return line;
  if (line.steps?.some(hasPrice)) {
    const steps = line.steps.map((step) =>
      hasPrice(step) ? { ...step, ...priceFor(quantity, Math.round(unitOf(step, former))) } : step,
    );
    return { ...line, steps, price: stepsPrice(steps), quantity };
  }
  return { ...line, ...priceFor(quantity, unitOf(line, former)), quantity };
}

export const withPrice = (line: CurrentReceiptLine, price: number): CurrentReceiptLine =>
  line.quantity === 0 ? { ...line, price, quantity: 1, unitPrice: undefined } : { ...line, price };

export function withStep(
  line: CurrentReceiptLine,
  stepIndex: number,
  change: (step: CurrentReceiptLineStep) => CurrentReceiptLineStep,
): CurrentReceiptLine {
  const step = line.steps?.[stepIndex];
  return step && line.steps ? { ...line, steps: line.steps.with(stepIndex, change(step)) } : line;
}

export const withStepSellers = (
  line: CurrentReceiptLine,
  stepIndex: number,
  sellers: CurrentReceiptLineStep['sellers'],
): CurrentReceiptLine => ({ ...withStep(line, stepIndex, (step) => ({ ...step, sellers })), calendars: undefined });

export function withStepPrice(line: CurrentReceiptLine, stepIndex: number, price: number | null): CurrentReceiptLine {
  const changed = withStep(line, stepIndex, (step) => ({ ...step, price, unitPrice: undefined }));
  if (changed === line) return line;
  const quantity = Math.max(line.quantity ?? 0, 1);
  return { ...changed, price: stepsPrice(changed.steps ?? []), quantity, unitPrice: undefined };
}

/** The following steps are done by the same person, unless they have somebody already. */
export const withStepSeller = (line: CurrentReceiptLine, stepIndex: number, seller: string): CurrentReceiptLine =>
  line.steps?.[stepIndex]
    ? {
        ...line,
        steps: line.steps.map((step, index) =>
          index === stepIndex || (index > stepIndex && !step.seller) ? { ...step, seller } : step,
        ),
        calendars: undefined,
      }
    : line;

/** What the line sells. */
export function withItem(
  receipt: CurrentReceipt,
  item: LineItem & { readonly emittedCuresId?: readonly string[] },
): CurrentReceipt {
  const { lineIndex, serviceId, productId, giftVoucherId, cureId, quantity, price, title, vatRate } = item;
  const seller = defaultLineSeller(receipt.lines.slice(0, lineIndex + 1)) ?? defaultLineSeller(receipt.lines);
  const sellers = seller ? [seller] : [];
  return changeLine(receipt, lineIndex, (former) => {
    const line = { ...former, quantity, price, title, vatRate };
    if (serviceId) {
      const steps = item.steps ?? null;
      const service = { ...line, serviceId, calendars: undefined };
      if (steps?.length) {
        const sold = steps.map((step) => ({
          ...step,
          ...(hasPrice(step) && { price: (step.price ?? 0) * (quantity ?? 1) }),
          ...(step.sellers ? { sellers } : { seller }),
        }));
        return { ...service, steps: sold, seller: undefined, sellers: undefined };
      }
      return item.useSellers
        ? { ...service, steps, sellers, seller: undefined }
        : { ...service, steps, seller, sellers: undefined };
    }
    if (productId) return { ...line, productId };
    if (giftVoucherId) return { ...line, giftVoucherId };
    if (!cureId) return line;
    const { emittedCuresId, cureCustomerId = null, cureCustomer = null, cureCustomerWas = null } = item;
    const isForAnother = [item, former].some((each) => each.cureCustomerId || each.cureCustomer);
    return { ...line, cureId, emittedCuresId, ...(isForAnother && { cureCustomerId, cureCustomer, cureCustomerWas }) };
  });
}
