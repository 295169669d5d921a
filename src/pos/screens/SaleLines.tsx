import { Fragment, useState } from 'react';
import { useSelector } from 'react-redux';
import type { LineDiscount } from '../receipt';
import { DEFAULT_DISCOUNT } from '../sale/discounts';
import { currentReceiptGroupedDiscounts, currentReceiptLines, orderInHand } from '../sale/selectors';
import { ReceiptDiscountRow } from './ReceiptDiscountRow';
import { ReceiptLineForm } from './ReceiptLineForm';
import { awaitsChoice } from './saleChecks';

/** The lines of the sale at hand, each with its own discounts, then those of the whole sale. */
export function SaleLines({ asksForSellers }: { asksForSellers: boolean }) {
  const lines = useSelector(currentReceiptLines);
  const { localDiscounts, globalDiscounts } = useSelector(currentReceiptGroupedDiscounts);
  const isOnlineOrder = useSelector(orderInHand) !== undefined;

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
        <Fragment key={index}>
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
