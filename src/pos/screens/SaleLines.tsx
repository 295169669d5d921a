import { Fragment, useState } from 'react';
import { useSelector } from 'react-redux';
import type { LineDiscount } from '../receipt';
import { DEFAULT_DISCOUNT } from '../sale/discounts';
import type { CurrentReceiptLine } from '../sale/records';
import { currentReceiptGroupedDiscounts, currentReceiptLines, orderInHand } from '../sale/selectors';
import { ReceiptDiscountRow } from './ReceiptDiscountRow';
import { ReceiptLineForm } from './ReceiptLineForm';
import { awaitsChoice } from './saleChecks';

interface Keyed {
  readonly lines: readonly CurrentReceiptLine[];
  readonly keys: readonly number[];
}

/** Lines keep their keys when others come and go: for whom a package is bought stays open beside its own line. */
function keysAfter(former: Keyed, lines: readonly CurrentReceiptLine[]): readonly number[] {
  if (lines.length === former.lines.length) return former.keys;
  const next = Math.max(-1, ...former.keys) + 1;
  return lines.map((line, index) => former.keys[former.lines.indexOf(line)] ?? next + index);
}

/** The lines of the sale at hand, each with its own discounts, then those of the whole sale. */
export function SaleLines({ asksForSellers }: { asksForSellers: boolean }) {
  const lines = useSelector(currentReceiptLines);
  const { localDiscounts, globalDiscounts } = useSelector(currentReceiptGroupedDiscounts);
  const isOnlineOrder = useSelector(orderInHand) !== undefined;

  const [keyed, setKeyed] = useState<Keyed>({ lines, keys: [...lines.keys()] });
  const keys = keyed.lines === lines ? keyed.keys : keysAfter(keyed, lines);
  if (keyed.lines !== lines) setKeyed({ lines, keys });

  // A line that was just added begins with the choice of what it sells.
  const [count, setCount] = useState(lines.length);
  const [added, setAdded] = useState<number>();
  if (count !== lines.length) {
    setCount(lines.length);
    const last = lines.at(-1);
    setAdded(lines.length === count + 1 && last && awaitsChoice(last) ? count : undefined);
  }
  return (
    <>
      {lines.map((line, index) => (
        <Fragment key={keys[index]}>
          <ReceiptLineForm {...{ line, index, isOnlineOrder, asksForSellers }} opensChoice={index === added} />
          {localDiscounts.map(({ lines: byLine, indexOrigin }) => {
            const discount: LineDiscount = byLine?.[index] ?? DEFAULT_DISCOUNT;
            return (
              !discount.skip && (
                <ReceiptDiscountRow key={indexOrigin} discount={discount} index={indexOrigin} lineIndex={index} />
              )
            );
          })}
        </Fragment>
      ))}
      {globalDiscounts.map((discount) => (
        <ReceiptDiscountRow key={discount.indexOrigin} discount={discount} index={discount.indexOrigin} />
      ))}
    </>
  );
}
