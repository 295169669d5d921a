import type { BuiltInPaymentMethod } from '../../core/vocabulary';

export interface ChartColor {
  readonly r: number;
  readonly g: number;
  readonly b: number;
}

const color = (r: number, g: number, b: number): ChartColor => ({ r, g, b });

/** A payment method has the same colour in every chart. Those of the salon's own have none. */
export const PAYMENT_METHOD_COLORS: Readonly<Record<BuiltInPaymentMethod, ChartColor>> = {
  cash: color(56, 161, 105),
  creditCard: color(72, 187, 120),
  stripeTPECreditCard: color(104, 211, 145),
  cheque: color(154, 230, 180),
  other: color(198, 246, 213),
  giftVoucher: color(39, 103, 72),
  cure: color(47, 133, 90),
  online: color(240, 255, 244),
  deferredPayment: color(34, 84, 61),
};

/** By the kinds of revenue as the statistics name them. */
export const REVENUE_TYPES_ELASTIC_COLORS = {
  SERVICE: color(47, 133, 90),
  PRODUCT: color(39, 103, 73),
  GIFT_VOUCHER: color(72, 187, 120),
  CURE: color(154, 230, 180),
  other: color(240, 255, 244),
} as const;
