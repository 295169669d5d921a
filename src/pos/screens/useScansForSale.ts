import { useDispatch, useStore } from 'react-redux';
import { businessProducts } from '../../catalogue/products/state';
import { useScans } from '../../catalogue/scanning/useScans';
import { businessVatRate, currentBusinessCountryCode } from '../../core/business/selectors';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import type { ModalScreens } from '../../core/modalScreens';
import type { State } from '../../core/store/state';
import { PushToastAction } from '../../core/toasts/state';
import { getVATRate } from '../../helpers/vatRates';
import { userAddedProductToReceipt } from '../sale/actions';
import { currentReceiptLines, currentReceiptTotalPrice, hasCardPayment, orderInHand } from '../sale/selectors';
import { isShort, stockAlert, totalBeforeAlert } from './stockAlerts';

/** Adds the product of a scanned code to the sale at hand. Answers with its name. */
function useScannedProduct() {
  const dispatch = useDispatch();
  const store = useStore<State>();
  return (_code: string, productId?: string) => {
    if (!productId) {
      dispatch(currentPromptHasChanged({ localizedText: 'pos/eanCode/unknownAlert' }));
      return undefined;
    }
    const state = store.getState();
    const product = businessProducts(state).get(productId);
    if (!product) return undefined;
    const vatRate = getVATRate({
      vatRate: product.vatRate,
      businessVatRate: businessVatRate(state),
      countryCode: currentBusinessCountryCode(state),
    });
    dispatch(userAddedProductToReceipt({ productId, product: { title: product.name, price: product.price, vatRate } }));
    return product.name;
  };
}

/** While the sale is shown, what is scanned joins it. */
export function useScansForSale() {
  const addProduct = useScannedProduct();
  useScans(addProduct);
  return addProduct;
}

const isSettled = (state: State): boolean =>
  hasCardPayment(state) || state.pos.saleIsBeingStored || orderInHand(state) !== undefined;

const quantityOf = (state: State, productId: string): number =>
  currentReceiptLines(state).find((line) => line.productId === productId)?.quantity ?? 1;

/** While it is paid, it joins as well, and is named, since no line shows it. Without a way back to the payment, it doesn't. */
export function useScansWhilePaying(paymentRouteProps?: ModalScreens['POSPayment']): void {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const addProduct = useScannedProduct();
  useScans((code, productId) => {
    // No prompt tells it: one may stand there that the sale waits for.
    if (!paymentRouteProps || isSettled(store.getState())) {
      dispatch(PushToastAction({ type: 'info', title: 'pos/eanCode/notAdded' }));
      return;
    }
    const paidTotal = totalBeforeAlert(store.getState()) ?? currentReceiptTotalPrice(store.getState());
    const name = addProduct(code, productId);
    if (!name || !productId) return;
    const state = store.getState();
    const titleArgs = { name, quantity: quantityOf(state, productId) };
    dispatch(PushToastAction({ type: 'success', title: 'pos/eanCode/added', titleArgs, duration: 3000 }));
    if (isShort(state, productId)) dispatch(stockAlert(paymentRouteProps, paidTotal));
  });
}
