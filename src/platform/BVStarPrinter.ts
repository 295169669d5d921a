import { Emitter } from './Emitter';

interface Events {
  STAR_PRINTER_CONNECTION_ERROR: { readonly errorType?: string };
  STAR_PRINTER_RECEIVED_BARCODE: { readonly barCodes: readonly string[] };
  /** No printer is set up: the page shows what it would have printed. */
  DOCUMENT_STAYS_ON_PAGE: { readonly document: Document };
}

interface Block {
  readonly text: string;
  readonly look?: 'title' | 'strong';
}
type Document = readonly Block[];

/** How a document reaches the printer, or the drawer its pulse. */
interface Connection {
  readonly print: (document: Document) => Promise<unknown>;
  readonly openDrawer: () => Promise<unknown>;
}

export const StarPrinterEmitter = new Emitter<Events>();

let connection: Connection | undefined;

const title = (text = ''): Block => ({ text, look: 'title' });
const strong = (text = ''): Block => ({ text, look: 'strong' });
const plain = (text = ''): Block => ({ text });

const tellFailure = (errorType?: string) => StarPrinterEmitter.emit('STAR_PRINTER_CONNECTION_ERROR', { errorType });

async function reach(order: (printer: Connection) => Promise<unknown>): Promise<void> {
  if (!connection) return;
  try {
    await order(connection);
  } catch (error) {
    console.warn('The printer could not be reached.', error);
    tellFailure(typeof error === 'string' ? error : undefined);
  }
}

async function print(...blocks: readonly Block[]): Promise<void> {
  const document = blocks.filter(({ text }) => text.trim());
  if (connection) await reach((printer) => printer.print(document));
  else StarPrinterEmitter.emit('DOCUMENT_STAYS_ON_PAGE', { document });
}

/** The receipt printer of the salon with its drawer. The salon's server speaks to it, since a page can't. */
export const BVStarPrinter = {
  connectTo(printer: Connection | undefined): void {
    connection = printer;
  },
  printReceipt: (name: string, receipt: string, total: string, subtotal: string) =>
    print(title(name), plain(receipt), strong(total), plain(subtotal)),
  printChangeMachineReceipt: (heading: string, text: string) => print(title(heading), plain(text)),
  printTechnicalForm: (customerName: string, date: string, forms: readonly (readonly string[])[], heading: string) =>
    print(title(heading), strong(customerName), plain(date), ...forms.map((lines) => plain(lines.join('\n')))),
  printGiftVoucher: (name: string, business: string, header: string, voucher: string, footer: string) =>
    print(title(name), plain(business), title(header), strong(voucher), plain(footer)),
  /** The name and the address of the salon, the title, then pairs of a heading and its lines. */
  printZReceipt: (
    businessName?: string,
    street?: string,
    locality?: string,
    heading?: string,
    ...sections: readonly (string | undefined)[]
  ) =>
    print(
      title([businessName, street, locality].filter(Boolean).join('\n')),
      title(heading),
      ...sections.map((text, index) => (index % 2 === 0 ? strong(text) : plain(text))),
    ),
  /** Without a printer the drawer stays closed; whoever asked for it by hand is told. */
  async openCashDrawer({ byHand }: { readonly byHand: boolean }): Promise<void> {
    if (byHand && !connection) tellFailure();
    await reach((printer) => printer.openDrawer());
  },
};
