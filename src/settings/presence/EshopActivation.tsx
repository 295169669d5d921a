import { useCallback, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { Checkbox } from '../../components/Checkbox';
import { LocalizedText } from '../../components/LocalizedText';
import { NestedList } from '../../components/lists/NestedList';
import type { NestedData } from '../../components/lists/nestedRows';
import { colors } from '../../components/theme';
import { currentBusiness } from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { fetch } from '../../data/database';
import { callLambda } from '../../data/functions';
import { joinedAnswers, ServerAnswer, useServerAnswer } from '../../data/ServerAnswer';
import { eshopProductsBlacklisted, eshopToggle } from './actions';

/** The e-shop, and which products it leaves out. */
export function EshopActivation() {
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId) ?? '';
  const isOn = useSelector((state: State) => currentBusiness(state)?.settings.eshop ?? false);
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <LocalizedText path="giftVoucher/canActivateEShop" style={styles.text} />
      <Checkbox
        localizedLabel="eshop/activation/checkboxLabel"
        checked={isOn}
        onPress={() => dispatch(eshopToggle({ businessId, toggle: !isOn }))}
      />
      {isOn && <EshopProducts businessId={businessId} />}
    </ScrollView>
  );
}

function EshopProducts({ businessId }: { businessId: string }) {
  const askProducts = useCallback(() => callLambda<NestedData>('getEshopProducts', { businessId }), [businessId]);
  const askChosen = useCallback(
    async () => Object.values((await fetch<Record<string, string>>(`eshop_products/${businessId}`)) ?? {}),
    [businessId],
  );
  const [products, chosen] = [useServerAnswer(askProducts), useServerAnswer(askChosen)];
  return (
    <ServerAnswer answer={joinedAnswers(products.answer, chosen.answer)}>
      {([data, stored]) => <Chooser businessId={businessId} data={data ?? {}} stored={stored ?? []} />}
    </ServerAnswer>
  );
}

interface ChooserProps {
  businessId: string;
  data: NestedData;
  stored: readonly string[];
}

function Chooser({ businessId, data, stored }: ChooserProps) {
  const dispatch = useDispatch();
  const [selected, setSelected] = useState(stored);
  return (
    <>
      <LocalizedText path="eshop/products/explanation" style={styles.text} />
      <NestedList
        data={data}
        idKey="id"
        displayKey="productName"
        selected={selected}
        setSelected={setSelected}
        hidesGiftVouchers
      />
      <View style={styles.links}>
        <Link
          text="eshop/products/validate"
          onPress={() => dispatch(eshopProductsBlacklisted({ businessId, productIds: selected }))}
        />
        <Link text="eshop/products/deselect" onPress={() => setSelected([])} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  page: { padding: 20, gap: 16 },
  text: { fontSize: 14, lineHeight: 20, color: colors.grey900 },
  links: { flexDirection: 'row' },
});
