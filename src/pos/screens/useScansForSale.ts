import { useDispatch, useStore } from 'react-redux';
import { businessProducts } from '../../catalogue/products/state';
import { useScans } from '../../catalogue/scanning/useScans';
import { businessVatRate, currentBusinessCountryCode } from '../../core/business/selectors';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { PushToastAction } from '../../core/toasts/state';
import { getVATRate } from '../../helpers/vatRates';
import { userAddedProductToReceipt } from '../sale/actions';
import { hasCardPayment, orderInHand } from '../sale/selectors';

const takesNothingMore = (state: State): boolean =>
  hasCardPayment(state) || state.pos.saleIsBeingStored || orderInHand(state) !== undefined;

/** While the screen is shown, scanned products join the sale at hand, unless it is `closed` or what it sells is settled. */
export function useScansForSale({ closed = false } = {}) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const addProduct = (_code: string, productId?: string) => {
    const state = store.getState();
    if (closed || takesNothingMore(state)) {
      // Not a prompt: one may stand there that the sale waits for.
      dispatch(PushToastAction({ type: 'info', title: 'pos/eanCode/notAdded' }));
      return;
    }
    if (!productId) {
      dispatch(currentPromptHasChanged({ localizedText: 'pos/eanCode/unknownAlert' }));
      return;
    }
    const product = businessProducts(state).get(productId);
    if (!product) return;
    const vatRate = getVATRate({
      vatRate: product.vatRate,
      businessVatRate: businessVatRate(state),
      countryCode: currentBusinessCountryCode(state),
    });
    dispatch(userAddedProductToReceipt({ productId, product: { title: product.name, price: product.price, vatRate } }));
  };
  useScans(addProduct);
  return addProduct;
}
