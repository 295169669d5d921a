import { currentDropdownChanged } from '../../core/globalUI/state';
import { lazyComponent } from '../../core/lazyComponent';
import type { ModalScreens } from '../../core/modalScreens';
import type { State } from '../../core/store/state';
import { currentReceiptLinesWithStockError, currentReceiptLinesWithStockWarnings } from '../sale/selectors';

const StockAlert = lazyComponent(() => import('./StockAlert'), 'StockAlert');

/** Whether the sale takes more of a product than there is, or leaves little of it; without an id, of any product. */
export const isShort = (state: State, productId?: string): boolean =>
  [
    ...currentReceiptLinesWithStockWarnings(state).keys(),
    ...currentReceiptLinesWithStockError(state).map((line) => line.productId),
  ].some((id) => !productId || id === productId);

/** What the sale cost before the first of the scans that the open question is about. */
export function totalBeforeAlert({ globalUI: { currentDropdown } }: State): number | undefined {
  const total = currentDropdown?.component === StockAlert ? currentDropdown.props?.['paidTotal'] : undefined;
  return typeof total === 'number' ? total : undefined;
}

/** Tells it, and leads on to the payment, or back to it. */
export const stockAlert = (paymentRouteProps: ModalScreens['POSPayment'], paidTotal?: number) =>
  currentDropdownChanged({ component: StockAlert, props: { skipPositionning: true, paymentRouteProps, paidTotal } });
