/*
 * Lets the user add units to a product or take some away, for a stored product as well as for a
 * draft. Price, discount, chosen lot and motive stay in local state until saving, when the helpers
 * turn them into a list of batch changes. For a stored product these go to the store in one action
 * together with the movement; for a draft they are applied to its batches and handed to
 * `onSubmit`. The form is keyed by product id, so another product starts with fresh state.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Checkbox } from '../../components/Checkbox';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { PercentInput } from '../../components/inputs/PercentInput';
import { PriceInputWithUnit } from '../../components/inputs/PriceInputWithUnit';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import type { DropdownContentProps } from '../../components/layers/DropdownWrapper';
import { Modal } from '../../components/layers/Modal';
import { Tabs } from '../../components/navigation/Tabs';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import type { State } from '../../core/store/state';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import { userUpdatedProductStocks } from '../products/actions';
import type { Product } from '../products/records';
import { getProductSelector } from '../products/state';
import { productStock } from '../products/stock';
import type { ScanCallback } from '../scanning/barcodes';
import { useScans } from '../scanning/useScans';
import { addedStock, canTake, changedDraft, lotsByPrice, type PriceChoice, takenStock, unitsIn } from './changes';
import { discountedPrice, proposedPurchase } from './proposal';
import { addedDiscountedStockProduct, currentSessionDiscount } from './state';

export type StockDirection = 'add' | 'remove';
type Batches = NonNullable<Product['stocks']>;

/**
 * Serves two cases: a stored product is found by its two ids, a draft brings its name and batches
 * along and gets the result through `onSubmit`.
 */
export interface StockFormProps {
  type: StockDirection;
  /** Of a stored product. */
  productId?: string;
  /**
   * Saving goes to the store only when this and `productId` are both set; otherwise the result
   * goes to `onSubmit`.
   */
  productSetId?: string;
  /** Of a product that is being made: its stock so far, and who takes what becomes of it. */
  productName?: string;
  stocks?: Batches;
  onSubmit?: (stocks: Batches) => void;
  suggestedPurchasePrice?: number;
  /** Takes the scans for as long as no quantity stands in the form. */
  onScan?: ScanCallback;
}

/** Adds stock to a product or takes some away. */
export const StockForm = (props: StockFormProps & DropdownContentProps) => (
  <OpenStockForm key={props.productId} {...props} />
);

/**
 * Translates between direction and tab index, so the order has to match that of TABS.
 */
const DIRECTIONS: readonly StockDirection[] = ['add', 'remove'];
const TABS = [
  { title: 'products/product/stockForm/addStock' },
  { title: 'products/product/stockForm/removeStock' },
] as const;

function OpenStockForm({
  productId,
  productSetId,
  productName,
  stocks,
  onSubmit,
  dismiss,
  ...props
}: StockFormProps & DropdownContentProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const stored = useSelector((state: State) => getProductSelector()(state, { productSetId, productId }));
  const sessionDiscount = useSelector(currentSessionDiscount);
  // A draft has no record in the store, so one is put together from the props; the stock helpers
  // below can then treat both cases alike.
  const product: Product = stored ?? { name: productName, stocks: stocks ?? {} };

  // Worked out once, on mount, and kept without a setter. Later changes to the product or the
  // session discount leave it alone, and `turn` can go back to the same values.
  const [proposal] = useState(() => proposedPurchase(product, sessionDiscount, props.suggestedPurchasePrice));
  const [type, setType] = useState(props.type);
  // Null is an empty field. Saving treats 0 the same way, as nothing to do.
  const [quantity, setQuantity] = useState<number | null>(null);
  const [price, setPrice] = useState(proposal.price);
  const [discount, setDiscount] = useState(proposal.discount);
  // Kept apart from the discount itself, so unticking the box hides the percentage without losing
  // it. A proposed discount of null or 0 starts unticked.
  const [hasDiscount, setHasDiscount] = useState(Boolean(proposal.discount));
  // Either a purchase price, null for the units without one, or 'any' to take from all batches.
  // Null is a real choice here and must not be used for "nothing chosen".
  const [choice, setChoice] = useState<PriceChoice>('any');
  const [motive, setMotive] = useState('');

  // A scan reaches `onScan` while the quantity is null or 0; with 5 in the field the handler
  // returns without calling it.
  useScans((code, scannedId) => (quantity ? undefined : props.onScan?.(code, scannedId)));

  // Puts price, discount and lot back to their starting values, so nothing picked for one
  // direction leaks into the other. Quantity and motive stay: a 4 typed under adding is still 4
  // under removing.
  const turn = (direction: StockDirection) => {
    setType(direction);
    setPrice(proposal.price);
    setDiscount(proposal.discount);
    setHasDiscount(Boolean(proposal.discount));
    setChoice('any');
  };
  const isAdding = type === 'add';
  // Only a removal can fail, and only once a quantity is given. It is worked out at each render,
  // so another lot can lift the error: with 4 units at 500 and 2 at 700, taking 3 fails for 700
  // but passes for 500.
  const hasError = !isAdding && Boolean(quantity) && !canTake(product, quantity ?? 0, choice);

  // An error keeps the form open and changes nothing. Otherwise the changes are computed first,
  // then sent to the store or to the draft's owner, and the form closes last.
  const save = () => {
    if (hasError) return;
    if (quantity) {
      // The batch is recorded at the price after discount, the one shown beside the percentage.
      // With the box unticked the typed price counts as it stands, even if a percentage is still
      // in state.
      const purchasePrice = hasDiscount ? discountedPrice(price, discount) : price;
      const granted = hasDiscount ? discount : null;
      // Both helpers return the same kind of change list, so the code below need not know the
      // direction to pass it on.
      const changes = isAdding
        ? addedStock(product, { quantity, purchasePrice, discount: granted })
        : takenStock(product, quantity, choice);
      // Sent for stored products and drafts alike, but not for a removal, nor for a discount of
      // null or 0.
      if (isAdding && granted) dispatch(addedDiscountedStockProduct({ discount: granted }));
      if (productId && productSetId) {
        // The entry for the history. Its quantity is signed: adding 3 gives 3, taking 3 gives -3.
        // A removal records the chosen lot as its price, which may be 'any', and an empty motive
        // becomes null.
        const movement = {
          quantity: isAdding ? quantity : -quantity,
          purchasePrice: isAdding ? purchasePrice : choice,
          motive: motive || null,
          discount: isAdding ? granted : (sessionDiscount ?? null),
        };
        // Changes and movement travel in the same action, so the stock and its history are updated
        // from one event.
        dispatch(userUpdatedProductStocks({ productSetId, productId, stocks: changes, movement }));
      } else onSubmit?.(changedDraft(product.stocks ?? {}, changes, Date.now()));
    }
    // Also reached with an empty quantity, in which case saving just closes the form.
    dismiss();
  };

  // A product without a name gets the title ending in `New`, which is used in place of the one
  // built around the name.
  const title = `products/product/stockForm/title${isAdding ? 'Add' : 'Remove'}`;
  return (
    <Modal
      titlePath={product.name ? title : `${title}New`}
      titleArgs={{ productName: product.name }}
      dismiss={dismiss}
      submit={save}
      submitButtonText="actions/save"
      cancel
      cancelButtonText="actions/cancel"
      error={hasError}
      style={styles.card}
    >
      <Tabs
        tabs={TABS}
        activeTab={DIRECTIONS.indexOf(type)}
        onTabClick={(index) => turn(DIRECTIONS[index] ?? 'add')}
        style={styles.tabs}
      />
      <View style={styles.fields}>
        <View style={styles.row}>
          <Field label={`products/product/stockForm/quantity/${type}`}>
            <IntegerInput
              key={type}
              autoFocus
              width={160}
              nullify
              noNegativeValue
              aria-label={translate(`products/product/stockForm/quantity/${type}`)}
              value={quantity}
              setValue={setQuantity}
            />
            {hasError && <LocalizedText role="alert" path="products/product/stockForm/error" style={styles.error} />}
          </Field>
          {isAdding && (
            <Field label="products/product/stockForm/purchasePrice">
              <PriceInputWithUnit
                unit="€"
                noNegativeValue
                aria-label={translate('products/product/stockForm/purchasePrice')}
                value={price}
                setValue={setPrice}
              />
            </Field>
          )}
        </View>
        {isAdding && (
          <View style={styles.row}>
            <Checkbox
              checked={hasDiscount}
              localizedLabel="products/product/stockForm/discount"
              onPress={() => setHasDiscount(!hasDiscount)}
              style={styles.box}
            />
            {hasDiscount && (
              <>
                <PercentInput
                  width={80}
                  aria-label={translate('products/product/stockForm/discount')}
                  skipInitialZero
                  value={discount}
                  setValue={(typed) => setDiscount(Number.isNaN(typed) ? null : typed)}
                />
                <Text>%</Text>
                <LocalizedText path="products/product/stockForm/discountedPrice" style={styles.label} />
                <Text style={styles.price}>{formatPrice(discountedPrice(price, discount), false, true)}</Text>
              </>
            )}
          </View>
        )}
        {!isAdding && <Batches product={product} choice={choice} setChoice={setChoice} />}
        {productId && (
          <Field label="products/product/stockForm/motive">
            <TextInput
              flexWidth
              aria-label={translate('products/product/stockForm/motive')}
              value={motive}
              onChangeText={setMotive}
            />
          </Field>
        )}
      </View>
    </Modal>
  );
}

const Field = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.field}>
    <LocalizedText path={label} style={styles.label} />
    {children}
  </View>
);

/**
 * The choice is held by the form and not by the list, because the error check and saving both
 * depend on it.
 */
interface BatchesProps {
  product: Product;
  choice: PriceChoice;
  setChoice: (choice: PriceChoice) => void;
}

/** The price at which was bought what is taken, when there are several. */
function Batches({ product, choice, setChoice }: BatchesProps) {
  const translate = useTranslate();
  // One entry for each purchase price, so batches bought at the same price share a line and are
  // chosen together.
  const lots = lotsByPrice(product);
  // With fewer than two prices there is nothing to choose between, and the form's starting choice
  // of 'any' is enough. The return has to stay below the hook, which must run at every render.
  if (lots.size < 2) return null;
  return (
    <View role="radiogroup" aria-label={translate('products/product/stockForm/purchasePrice')}>
      <LocalizedText path="products/product/stockForm/purchasePrice" style={styles.label} />
      {[...lots].reverse().map(([price, held]) => {
        // Tested against null and not for truthiness, so that a price of 0 still reads as a price.
        const label = price === null ? 'noPurchasePrice' : 'withPurchasePrice';
        const args = { purchasePrice: formatPrice(price), quantity: unitsIn(held) };
        return (
          <Checkbox
            key={price}
            radio
            checked={choice === price}
            label={translate(`products/product/stockForm/${label}`, args)}
            onPress={() => setChoice(price)}
            style={styles.box}
          />
        );
      })}
      <Checkbox
        radio
        checked={choice === 'any'}
        label={translate('products/product/stockForm/anyPurchasePrice', { quantity: productStock(product) })}
        onPress={() => setChoice('any')}
        style={styles.box}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { width: 560 },
  // Only the bar: what it switches stands below, in one piece.
  tabs: { flexGrow: 0, flexShrink: 0, flexBasis: 53, paddingHorizontal: 8 },
  fields: { padding: 24, gap: 20 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 58 },
  field: { gap: 8 },
  label: { color: colors.grey900, fontWeight: UI.fontWeights.semiBold, lineHeight: 20 },
  box: { paddingLeft: 0 },
  price: { color: colors.grey900, fontWeight: UI.fontWeights.bold },
  error: { color: colors.red600, lineHeight: 20 },
});
