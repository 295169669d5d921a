import { env, waitEnvToBeDefined } from '../../core/environment';
import { callLambda } from '../../data/functions';
import { BVStarPrinter } from '../../platform/BVStarPrinter';
import type { PrintedDocument } from './printedDocument';

export { StarPrinterEmitter } from '../../platform/BVStarPrinter';

/** Looks whether the salon has a printer; without one, tickets are shown on the page. */
export async function attemptConnection(): Promise<void> {
  await waitEnvToBeDefined();
  BVStarPrinter.connectTo(
    env.hasPrinter
      ? {
          print: (document: PrintedDocument) => callLambda('printDocument', { document }),
          openDrawer: () => callLambda('printDocument', { opensDrawer: true }),
        }
      : undefined,
  );
}

interface ReceiptTexts {
  readonly receipt: string;
  readonly total: string;
  readonly subtotal: string;
}

export const printReceipt = (name: string, { receipt, total, subtotal }: ReceiptTexts) =>
  BVStarPrinter.printReceipt(name, receipt, total, subtotal);

export const printChangeMachineReceipt = (title: string, text: string) =>
  BVStarPrinter.printChangeMachineReceipt(title, text);

export const printTechnicalForm = (
  customerName: string,
  date: string,
  forms: readonly (readonly string[])[],
  title: string,
) => BVStarPrinter.printTechnicalForm(customerName, date, forms, title);

interface GiftVoucherTexts {
  readonly businessStr: string;
  readonly header: string;
  readonly giftVoucherStr: string;
  readonly footer: string;
}

export const printGiftVoucher = (name: string, { businessStr, header, giftVoucherStr, footer }: GiftVoucherTexts) =>
  BVStarPrinter.printGiftVoucher(name, businessStr, header, giftVoucherStr, footer);

const Z_RECEIPT_SECTIONS = [
  'paymentMethodsTitle',
  'paymentMethods',
  'revenueByCalendarTitle',
  'revenueByCalendar',
  'periodInformationsTitle',
  'periodInformations',
  'revenueByTypeTitle',
  'revenueByType',
  'vatTitle',
  'vatInfos',
  'discountTitle',
  'discountInfos',
  'refundTitle',
  'refundInfos',
] as const;

export type ZReceiptSections = Readonly<
  Partial<
    Record<
      'businessName' | 'businessAddressStreet' | 'businessPostalCodeAndLocality' | (typeof Z_RECEIPT_SECTIONS)[number],
      string
    >
  >
>;

export const getZReceiptPrinted = (title: string, sections: ZReceiptSections) =>
  BVStarPrinter.printZReceipt(
    sections.businessName,
    sections.businessAddressStreet,
    sections.businessPostalCodeAndLocality,
    title,
    ...Z_RECEIPT_SECTIONS.map((name) => sections[name]),
  );

export function openCashDrawer({ byHand = false } = {}) {
  console.log('Opening cash drawer');
  return BVStarPrinter.openCashDrawer({ byHand });
}
