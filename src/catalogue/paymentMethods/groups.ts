import type { Translate } from '../../i18n/translation';

/** Into which the fiscal service sorts the payment methods of a salon: "custom0" to "custom7". */
export const PAYMENT_GROUPS = [
  'cash',
  'debitCard',
  'creditCard',
  'electronicServiceProvider',
  'prepaidCard',
  'voucher',
  'openBalance',
  'none',
] as const;

export const getPaymentGroups = (translate: Translate) =>
  PAYMENT_GROUPS.map((group, index) => ({
    name: translate(`admin/paymentMethods/${group}`),
    customNameEFSTA: `custom${index}`,
  }));
