import { AMOUNT_DISCOUNT_TYPE, type DiscountType } from '../../core/vocabulary';

/** 5 % become 5 euros, which are counted in cents. */
export function discountIn<Value extends number | null | undefined>(type: DiscountType, value: Value): number | Value {
  if (!value) return value;
  return type === AMOUNT_DISCOUNT_TYPE ? Math.round(value * 100) : Math.min(value / 100, 100);
}
