import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { businessAllProductsTreeWithPrice } from '../catalogue/products/state';
import { Button } from '../components/buttons/Button';
import { Link } from '../components/buttons/Link';
import { Checkbox } from '../components/Checkbox';
import { LocalizedText } from '../components/LocalizedText';
import { ContainerBoxShadow } from '../components/layout/ContainerBoxShadow';
import { NestedList } from '../components/lists/NestedList';
import { Message } from '../components/messages/Message';
import { WithRelooking } from '../components/relooking';
import { colors, UI } from '../components/theme';
import { isClickAndCollectEnabled, isClickAndShopEnabled } from '../core/business/selectors';
import { env } from '../core/environment';
import { getIsLargeScreen } from '../core/globalUI/state';
import { useTranslate } from '../i18n/translation';
import { businessProductsSetClickAndCollect, businessProductsSetClickAndShop } from './actions';
import { offeredProducts } from './offers';
import { ShopNotice } from './ShopNotice';

/** Which products customers can order, to be fetched or sent. */
export function ClickAndCollectProducts() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const tree = useSelector(businessAllProductsTreeWithPrice);
  const isCollecting = Boolean(useSelector(isClickAndCollectEnabled));
  const isSending = Boolean(useSelector(isClickAndShopEnabled));
  const groups = useMemo(() => offeredProducts(tree), [tree]);
  const isNarrow = !useSelector(getIsLargeScreen);
  const [selected, setSelected] = useState<readonly string[]>([]);
  const [collect, setCollect] = useState<boolean>();
  const [ship, setShip] = useState<boolean>();

  const save = () => {
    if (ship !== undefined) dispatch(businessProductsSetClickAndShop({ products: selected, isVisible: ship }));
    if (collect !== undefined) dispatch(businessProductsSetClickAndCollect({ products: selected, isVisible: collect }));
    if (ship === undefined && collect === undefined) return;
    setSelected([]);
    setCollect(undefined);
    setShip(undefined);
  };
  const [on, off] = [translate('actions/activated'), translate('actions/desactivated')];
  const hidden = isSending ? 'clickAndCollect' : isCollecting ? 'delivery' : 'common';

  return (
    <WithRelooking>
      <View style={styles.page}>
        <Message localizedText="clickAndCollect/priceMustBeAboveZero" />
        {!(isCollecting && isSending) && <ShopNotice name={hidden} to="settings" />}
        <Link
          text="clickAndCollect/actions/select_every_products"
          onPress={() => setSelected(Object.values(groups).flatMap((products) => products.map(({ id }) => id)))}
          style={styles.all}
        />
        <View style={[styles.columns, isNarrow && styles.rows]}>
          <NestedList
            hidesGiftVouchers
            data={groups}
            idKey="id"
            displayKey="name"
            selected={selected}
            setSelected={setSelected}
            {...(env.enable_click_and_shop && {
              firstLabelTrue: on,
              firstLabelFalse: off,
              headerTitleFirstLabel: 'onlineShop/clickAndShop/label',
            })}
            secondLabelTrue={on}
            secondLabelFalse={off}
            headerTitleSecondLabel="clickAndCollect/label"
            style={styles.list}
          />
          <ContainerBoxShadow style={[styles.choices, isNarrow && styles.choicesAbove]}>
            <Choice
              text="clickAndCollect/actions/activate_or_deactivate_product"
              chosen={collect}
              choose={setCollect}
            />
            {env.enable_click_and_shop && (
              <Choice
                text="onlineShop/clickAndShop/actions/activate_or_deactivate_product"
                chosen={ship}
                choose={setShip}
              />
            )}
            <Button text="actions/save" disabled={selected.length === 0} onPress={save} />
          </ContainerBoxShadow>
        </View>
      </View>
    </WithRelooking>
  );
}

interface ChoiceProps {
  text: string;
  chosen?: boolean;
  choose: (isOn: boolean) => void;
}

const Choice = ({ text, chosen, choose }: ChoiceProps) => (
  <View role="radiogroup" aria-label={useTranslate()(text)} style={styles.choice}>
    <LocalizedText path={text} style={styles.title} />
    {[true, false].map((isOn) => (
      <Checkbox
        radio
        key={String(isOn)}
        localizedLabel={isOn ? 'actions/activate' : 'actions/desactivate'}
        checked={chosen === isOn}
        onPress={() => choose(isOn)}
        style={styles.option}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, gap: 12, padding: 20, backgroundColor: colors.grey100 },
  all: { alignSelf: 'flex-start', paddingHorizontal: 0 },
  columns: { flex: 1, minHeight: 0, flexDirection: 'row', gap: 16 },
  rows: { flexDirection: 'column-reverse' },
  list: { flex: 1 },
  choices: { width: 240, alignSelf: 'flex-start', gap: 16, padding: 16 },
  choicesAbove: { width: 'auto', alignSelf: 'stretch', flexDirection: 'row', alignItems: 'flex-end' },
  choice: { flexShrink: 1, gap: 4 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  option: { paddingHorizontal: 0 },
});
