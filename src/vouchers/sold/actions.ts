import type { ExportRecipient } from '../../accounting/state';
import { action } from '../../core/store/action';

/** What people do with vouchers and packages that were sold. */

export const businessEmittedGiftVouchersExtendDate = action<{ voucherIds: readonly string[]; addMinutes: number }>(
  'BUSINESS_EMITTED_GIFT_VOUCHERS_EXTEND_DATE',
);
export const businessEmittedCuresExtendDate = action<{ cureIds: readonly string[]; addMinutes: number }>(
  'BUSINESS_EMITTED_CURES_EXTEND_DATE',
);
export const userRequestedGiftVoucherExport = action<{
  emails: readonly ExportRecipient[];
  format: 'xls' | 'csv';
}>('USER_REQUESTED_GIFT_VOUCHER_EXPORT');
