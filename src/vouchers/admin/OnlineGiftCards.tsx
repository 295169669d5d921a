import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { updateServiceGiftCard } from '../../catalogue/services/actions';
import { businessOrderedServicesTreeWithFixedPrice } from '../../catalogue/services/skills';
import { Button } from '../../components/buttons/Button';
import { Link } from '../../components/buttons/Link';
import { Checkbox } from '../../components/Checkbox';
import { LocalizedText } from '../../components/LocalizedText';
import { NestedList } from '../../components/lists/NestedList';
import { Message } from '../../components/messages/Message';
import type { Service, Tree } from '../../core/business/records';
import { currentBusinessId, isUpright } from '../../core/globalUI/state';
import { useTranslate } from '../../i18n/translation';
import { GiftCardValidity } from '../../onlinePayment/GiftCardValidity';

const TEXTS = 'giftVoucher/index';

/** By the name of their set; sets that share a name stand together. */
function listed(tree: Tree<Service>): Readonly<Record<string, readonly object[]>> {
  const sets: Record<string, readonly object[]> = {};
  for (const { name = '', children } of tree.values()) {
    const services = [...children].map(([serviceId, service]) => ({ ...service, serviceId }));
    sets[name] = [...(sets[name] ?? []), ...services];
  }
  return sets;
}

/** For how long gift cards that are bought online last, and for which services they are offered. */
export function OnlineGiftCards() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const businessId = useSelector(currentBusinessId);
  const tree = useSelector(businessOrderedServicesTreeWithFixedPrice);
  const services = useMemo(() => listed(tree), [tree]);
  const [selected, setSelected] = useState<readonly string[]>([]);
  const [isGiftCard, setIsGiftCard] = useState<boolean>();
  const apply = () => {
    if (isGiftCard === undefined || !businessId) return;
    dispatch(updateServiceGiftCard({ serviceIds: selected, isGiftCard, businessId }));
  };
  return (
    <View style={styles.options}>
      <GiftCardValidity label={`${TEXTS}/validityTimeOnlineBuyableGiftVoucher`} unit={`${TEXTS}/month`} />
      <Message localizedText={`${TEXTS}/choose1`} title={translate(`${TEXTS}/choose2`)} />
      <Link text="giftVouchers/buttons/unselectAll" onPress={() => setSelected([])} style={styles.link} />
      <View style={styles.columns}>
        <NestedList
          data={services}
          idKey="serviceId"
          displayKey="name"
          selected={selected}
          setSelected={setSelected}
          style={[styles.services, useSelector(isUpright) && styles.wholeLine]}
        />
        <View style={styles.panel}>
          <LocalizedText path={`${TEXTS}/activate`} />
          <Checkbox
            checked={isGiftCard === true}
            localizedLabel="actions/activate"
            onPress={() => setIsGiftCard(true)}
          />
          <Checkbox
            checked={isGiftCard === false}
            localizedLabel="actions/desactivate"
            onPress={() => setIsGiftCard(false)}
          />
          <Button text="actions/apply" onPress={apply} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  options: { gap: 16, padding: 16 },
  link: { alignSelf: 'flex-start', paddingHorizontal: 0 },
  columns: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: 24 },
  // A scrolling view keeps its own growth beside `flex`.
  services: { flexGrow: 2, flexBasis: 0, maxHeight: 480 },
  wholeLine: { flexBasis: '100%' },
  panel: { flex: 1, gap: 8 },
});
