import { buffers, eventChannel } from 'redux-saga';
import { put, select, take } from 'typed-redux-saga';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import { openModal } from '../../core/modals';
import { isValidEAN } from '../../helpers/eanCodes';
import { StarPrinterEmitter } from '../../platform/BVStarPrinter';
import { onScan } from '../../platform/scanner';
import { businessProducts, type ProductOfSet } from '../products/state';

/** What a screen does with a code, and the product that has it. It can ask for the notice of an unknown code. */
export type ScanCallback = (code: string, productId?: string) => { readonly displayError?: boolean } | unknown;

/** The last one that was attached receives the scans. */
let listeners: readonly ScanCallback[] = [];

export const attachBarCodeListener = (callback: ScanCallback): void => {
  listeners = [callback, ...listeners];
};
export const releaseBarCodeListener = (callback: ScanCallback): void => {
  listeners = listeners.filter((listener) => listener !== callback);
};

type Products = ReadonlyMap<string, ProductOfSet> | { entries(): Iterable<[string, ProductOfSet]> };

/** The product with the first of the codes that some product has; one that is still offered goes before a deleted one. */
export function findProductByCode(products: Products, ...codes: readonly string[]): string | undefined {
  const all = [...products.entries()];
  for (const code of codes) {
    const withCode = all.filter(([, { eanCode }]) => eanCode && String(eanCode) === code);
    const found = withCode.find(([, { deletedAt }]) => !deletedAt) ?? withCode[0];
    if (found) return found[0];
  }
  return undefined;
}

const asksForNotice = (answer: unknown): boolean =>
  typeof answer === 'object' && answer !== null && 'displayError' in answer && answer.displayError === true;

const unknownCode = () => currentPromptHasChanged({ localizedText: 'pos/eanCode/unknownAlert' });

function* handleScan(code: string) {
  const productId = findProductByCode(yield* select(businessProducts), code);
  const [listener] = listeners;
  if (listener) {
    if (asksForNotice(listener(code, productId))) yield* put(unknownCode());
  } else if (productId) {
    yield* put(openModal('POSCurrentSale', { asRoute: true, intent: 'product', intentId: productId }));
  } else yield* put(unknownCode());
}

const WAITING_SCANS = 10;

/** Hands every scanned code to the screen on top; without one, the sale opens with the product. */
export function* barCodeSideEffects(): Generator {
  const stopScanner = onScan(isValidEAN, (code) =>
    StarPrinterEmitter.emit('STAR_PRINTER_RECEIVED_BARCODE', { barCodes: [code] }),
  );
  const scans = eventChannel<{ readonly barCodes: readonly string[] }>(
    (emit) => StarPrinterEmitter.addListener('STAR_PRINTER_RECEIVED_BARCODE', emit).remove,
    buffers.dropping(WAITING_SCANS),
  );
  try {
    while (true) {
      const [code] = (yield* take(scans)).barCodes;
      try {
        if (code) yield* handleScan(code);
      } catch (error) {
        console.warn('A scanned code could not be handled.', error);
      }
    }
  } finally {
    stopScanner();
    scans.close();
    listeners = [];
  }
}
