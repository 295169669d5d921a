import { sendActivity } from './exports/activityTable';
import { sendRequestedExport } from './exports/requests';
import { remindOfInstalments } from './notifications/notifications';
import { sendDigitalReceipt } from './pos/digitalReceipts';
import type { CarryOut } from './requests';

/** What the server does by itself when a tablet asks for it, by the node in which the requests lie. */
export const requestHandlers: Readonly<Record<string, CarryOut>> = {
  pos_digital_receipts: sendDigitalReceipt,
  pos_de_digital_receipts: sendDigitalReceipt,
  pos_exports: sendRequestedExport,
  appointments_exports: sendActivity,
  pending_deferred_payments_notifications: remindOfInstalments,
};
