import { type Dispatch, memo, type SetStateAction, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { businessOrderedServicesTree } from '../../catalogue/services/state';
import { Checkbox } from '../../components/Checkbox';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import type { OnlinePaymentSettings, Service, Tree, TreeSet } from '../../core/business/records';
import { currentBusinessSettings } from '../../core/business/selectors';
import { checkStateOf } from '../../helpers/checkState';
import type { SelectedServices } from './actions';
import { isPaidOnline } from './conditions';
import { hasFixedPrice, pressService, pressSet } from './selection';

interface OnlinePaymentSelectorProps {
  selected: SelectedServices;
  setSelected: Dispatch<SetStateAction<SelectedServices>>;
  isDeposit: boolean;
}

const NONE: readonly string[] = [];

/** The services with what holds for each when it is paid online; those chosen here are set together. */
export function OnlinePaymentSelector({ selected, ...shared }: OnlinePaymentSelectorProps) {
  const tree = useSelector(businessOrderedServicesTree);
  const settings = useSelector(currentBusinessSettings)?.onlinePayment;
  return [...tree].map(([setId, set]) => (
    <ServiceSetCard key={setId} {...{ tree, setId, set, settings }} {...shared} ids={selected[setId] ?? NONE} />
  ));
}

interface ServiceSetCardProps extends Omit<OnlinePaymentSelectorProps, 'selected'> {
  tree: Tree<Service>;
  setId: string;
  set: TreeSet<Service>;
  ids: readonly string[];
  settings: OnlinePaymentSettings | undefined;
}

/** A tap draws only its own set again. */
const ServiceSetCard = memo(({ tree, setId, set, ids, settings, setSelected, isDeposit }: ServiceSetCardProps) => {
  const shown = useMemo(() => [...set.children].filter(([, service]) => hasFixedPrice(service)), [set]);
  const titles = isDeposit ? ['common/deposit/title'] : ['common/lateChargesValue', 'common/noShowChargesValue'];
  return (
    <ContainerBoxShadow>
      <View style={[styles.row, styles.header]}>
        <Checkbox
          checked={checkStateOf([...set.children.keys()].map((id) => ids.includes(id)))}
          label={set.name?.toLocaleUpperCase()}
          onPress={() => setSelected((former) => pressSet(tree, former, setId))}
          style={styles.name}
        />
        {[...titles, 'common/onlinePayment'].map((title) => (
          <LocalizedText key={title} path={title} style={styles.title} />
        ))}
      </View>
      {shown.map(([serviceId, service], index) => (
        <View key={serviceId} style={[styles.row, index % 2 === 0 && styles.evenRow]}>
          <Checkbox
            checked={ids.includes(serviceId)}
            label={service.name}
            onPress={() => setSelected((former) => pressService(former, setId, serviceId))}
            style={styles.name}
          />
          {ratesOf(service, settings, isDeposit).map((rate, column) => (
            <Text key={column} style={styles.rate}>
              {rate} %
            </Text>
          ))}
          <View style={styles.tagCell}>
            <OnlinePaymentTag isActive={isPaidOnline(service, set, settings)} />
          </View>
        </View>
      ))}
    </ContainerBoxShadow>
  );
});

function ratesOf(
  { cancelRate, noshowRate }: Service,
  settings: OnlinePaymentSettings | undefined,
  isDeposit: boolean,
): readonly number[] {
  const [cancel, noShow] = [cancelRate ?? settings?.lateCancellationRate ?? 0, noshowRate ?? settings?.noShowRate ?? 0];
  return isDeposit ? [Math.max(cancel, noShow)] : [cancel, noShow];
}

const OnlinePaymentTag = memo(({ isActive }: { isActive: boolean }) => (
  <View style={[styles.tag, isActive && styles.activeTag]}>
    <LocalizedText path={`onlinePayment/tag/${isActive ? 'activated' : 'deactivated'}`} style={styles.tagText} />
  </View>
));

/** Narrower where names would have no room. */
const COLUMN = { width: 130, flexShrink: 1 } as const;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingRight: 16 },
  header: { borderBottomWidth: UI.borderWidth, borderBottomColor: colors.grey200 },
  evenRow: { backgroundColor: colors.grey100 },
  name: { flex: 1, minWidth: 136 },
  title: {
    ...COLUMN,
    fontSize: 11,
    lineHeight: 14,
    textAlign: 'center',
    textTransform: 'uppercase',
    fontWeight: UI.fontWeights.semiBold,
    color: colors.grey800,
  },
  rate: { ...COLUMN, fontSize: 14, textAlign: 'center', color: colors.grey900 },
  tagCell: { ...COLUMN, alignItems: 'center' },
  tag: { paddingVertical: 3, paddingHorizontal: 10, borderRadius: 4, backgroundColor: colors.grey700 },
  activeTag: { backgroundColor: colors.green700 },
  tagText: { color: colors.white, fontSize: 12, lineHeight: 16, fontWeight: UI.fontWeights.bold },
});
