import { useCallback, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { Checkbox } from '../../components/Checkbox';
import { RecordForm } from '../../components/forms/RecordForm';
import { InputsRow } from '../../components/inputs/InputsRow';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { PercentInput } from '../../components/inputs/PercentInput';
import { PriceInput } from '../../components/inputs/PriceInput';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { ColorPicker } from '../../components/pickers/ColorPicker';
import { Select } from '../../components/selects/Select';
import { Text } from '../../components/Text';
import { useCameraReader } from '../../core/business/countryGates';
import { businessVatRate, currentBusinessCountryCode, currentBusinessSettings } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { changedFields } from '../../helpers/changedFields';
import { useTranslate } from '../../i18n/translation';
import { CheckedText } from '../CheckedText';
import { CameraScanButton } from '../scanning/CameraScanButton';
import { useScans } from '../scanning/useScans';
import { StockButtons } from '../stocks/StockButtons';
import { useReservedWords } from '../useReservedWords';
import { userCreatedProduct, userUpdatedProductInfo } from './actions';
import { draftOf, errorOf, firstStock, type ProductDraft, type ProductError, recordOf } from './draft';
import { ProductTypeChoice } from './ProductTypeChoice';
import type { Product as ProductRecord } from './records';
import {
  businessAllProductSets,
  businessEANCodes,
  businessProductSets,
  getProductSelector,
  getProductSetSelector,
} from './state';
import { pictureOf, type SharedProduct, useSharedCatalogue } from './useSharedCatalogue';

interface ProductProps {
  /** Of a stored product. */
  productId?: string;
  productSetId?: string;
  /** Of a new product that was scanned. */
  eanCode?: string;
  dismiss: () => void;
}

const vatOfSalon = (state: State) => ({
  businessVatRate: businessVatRate(state),
  countryCode: currentBusinessCountryCode(state),
});

/** A product that the salon sells or uses, and the stock that it starts with. */
export function Product({ productId, productSetId, eanCode: scannedCode, dismiss }: ProductProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const store = useStore<State>();
  const sets = useSelector(businessProductSets);
  const allSets = useSelector(businessAllProductSets);
  const codes = useSelector(businessEANCodes);
  const hasCamera = useSelector(useCameraReader);
  const settings = useSelector(currentBusinessSettings);
  // Later changes of the catalogue don't reach an open form.
  const [{ vat, initial }] = useState(() => {
    const state = store.getState();
    const rates = vatOfSalon(state);
    const product = getProductSelector()(state, { productSetId, productId });
    const set = getProductSetSelector()(state, { productSetId });
    return { vat: rates, initial: draftOf(rates, { product, set, productSetId, eanCode: scannedCode }) };
  });
  const [draft, setDraft] = useState(initial);
  const [stocks, setStocks] = useState<NonNullable<ProductRecord['stocks']>>({});
  const [shared, setShared] = useState<SharedProduct | null>(null);
  const [refusal, setRefusal] = useState<ProductError>();
  const { name, description, color, price, eanCode } = draft;
  const { wordingErrorOf, areAccepted } = useReservedWords({ name, description });
  const change = useCallback((changes: Partial<ProductDraft>) => setDraft((former) => ({ ...former, ...changes })), []);

  const isCodeTaken = (code: string) => codes.has(code) && codes.get(code) !== productId;
  const findError = () => errorOf(draft, { setCount: sets.size, isCodeTaken });
  // An error goes as soon as its cause does.
  const error = refusal && findError() === refusal ? refusal : undefined;

  const takeShared = useCallback((found: SharedProduct | null) => {
    setShared(found);
    if (found?.name) setDraft((former) => (former.name ? former : { ...former, name: found.name ?? '' }));
  }, []);
  useSharedCatalogue(eanCode, takeShared);
  const takeScan = (code: string) => change({ eanCode: code });
  useScans(takeScan);

  const save = () => {
    if (!areAccepted()) return false;
    const found = findError();
    if (found) return setRefusal(found);
    const product = recordOf(draft, vat);
    const chosenSet = draft.set || sets.keySeq().first('');
    if (productId && productSetId) {
      const changes = changedFields(recordOf(initial, vat), product);
      dispatch(
        userUpdatedProductInfo({
          initialProductSetId: productSetId,
          productSetId: chosenSet,
          productId,
          product: changes,
        }),
      );
    } else {
      const batches = firstStock(stocks);
      dispatch(
        userCreatedProduct({
          productSetId: chosenSet,
          product: { ...product, ...(batches.length > 0 && { stocks: batches }) },
        }),
      );
    }
    dismiss();
  };

  const picture = pictureOf(shared);
  const shops = (['clickAndCollect', 'clickAndShop'] as const).filter((shop) => settings?.[shop]?.status);
  return (
    <RecordForm save={save} dismiss={dismiss} error={error && `products/product/errors/${error}`}>
      <CheckedText
        label="products/product/labels/name"
        value={name}
        autoFocus={!productId}
        wordingError={wordingErrorOf('name')}
        onChangeText={(typed) => change({ name: typed })}
      />
      <CheckedText
        label="products/product/labels/description"
        isLong
        value={description}
        wordingError={wordingErrorOf('description')}
        onChangeText={(typed) => change({ description: typed })}
      />
      {shops.length > 0 && (
        <InputsRow label="products/product/labels/onlineShop/label">
          {shops.map((shop) => (
            <Checkbox
              key={shop}
              checked={draft[shop]}
              localizedLabel={`products/product/labels/${shop}/activateFeature`}
              onPress={() => change({ [shop]: !draft[shop] })}
              style={styles.box}
            />
          ))}
        </InputsRow>
      )}
      <InputsRow label="products/product/labels/color">
        <ColorPicker color={color} setColor={(chosen) => change({ color: chosen })} />
      </InputsRow>
      <InputsRow label="products/product/labels/price">
        <PriceInput
          skipInitialZero
          nullify
          noNegativeValue
          value={price}
          setValue={(typed) => change({ price: typed })}
        />
        <Text>€</Text>
      </InputsRow>
      <InputsRow label="products/product/labels/stock" rowStyle={styles.stock}>
        <StockButtons
          {...(productId ? { productId, productSetId } : { productName: name, stocks, onSubmit: setStocks })}
          suggestedPurchasePrice={shared?.purchasePrice}
        />
        <View style={styles.threshold}>
          <LocalizedText path="products/product/labels/stockThreshold" />
          <IntegerInput
            width={100}
            nullify
            noNegativeValue
            aria-label={translate('products/product/labels/stockThreshold')}
            value={draft.stockThreshold}
            setValue={(typed) => change({ stockThreshold: typed })}
          />
        </View>
      </InputsRow>
      <InputsRow label="products/product/labels/vatRate">
        <PercentInput skipInitialZero value={draft.vatRate} setValue={(typed) => change({ vatRate: typed })} />
        <Text>%</Text>
      </InputsRow>
      <InputsRow label="products/product/labels/set">
        <Select items={sets} alternateItems={allSets} selectedItem={draft.set} onSelect={(set) => change({ set })} />
      </InputsRow>
      <ProductTypeChoice type={draft.type} setType={(type) => change({ type })} />
      <InputsRow label="products/product/labels/eanCode">
        <TextInput
          width={500}
          inputMode="numeric"
          value={eanCode}
          onChangeText={(typed) => change({ eanCode: typed.replace(/\s/g, '') })}
        />
        {picture && <Image source={{ uri: picture }} style={styles.picture} accessibilityLabel={shared?.name} />}
      </InputsRow>
      {hasCamera && (
        <InputsRow>
          <CameraScanButton isText payload={{ onGoBack: takeScan }} />
        </InputsRow>
      )}
    </RecordForm>
  );
}

const styles = StyleSheet.create({
  box: { paddingLeft: 0 },
  stock: { flexWrap: 'wrap', alignContent: 'center' },
  threshold: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 70, height: 70, borderRadius: 4 },
});
