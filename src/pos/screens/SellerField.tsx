import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { LocalizedText } from '../../components/LocalizedText';
import { Select } from '../../components/selects/Select';
import { businessAllCalendars, businessOrderedPeopleCalendars } from '../../core/business/calendars';
import type { CurrentReceiptLine, CurrentReceiptLineStep } from '../sale/records';
import { currentReceiptSeller } from '../sale/selectors';

const listOf = (ids: string | readonly string[]): readonly string[] => (typeof ids === 'string' ? [ids] : ids);

interface SellerFieldProps {
  sold: CurrentReceiptLine | CurrentReceiptLineStep;
  setSeller: (seller: string) => void;
  setSellers: (sellers: readonly string[]) => void;
  disabled?: boolean;
  /** Marks the field while nobody is chosen. */
  isAsked?: boolean;
}

/** Who sold a line or did a step: one person, or several where the service needs them. */
export function SellerField({ sold, setSeller, setSellers, disabled = false, isAsked = false }: SellerFieldProps) {
  const people = useSelector(businessOrderedPeopleCalendars);
  const everybody = useSelector(businessAllCalendars);
  const receiptSeller = useSelector(currentReceiptSeller);
  if (!people) return null;

  const { sellers, comingFromAppointment } = sold;
  const seller = sold.seller ?? receiptSeller;
  const shared = {
    items: people,
    alternateItems: everybody,
    localizedPlaceholder: 'pos/sale/line/placeholder/seller',
    disabled: disabled || Boolean(comingFromAppointment && (seller || sellers)),
    customStyle: styles.field,
    hasError: isAsked && !sellers?.length && !people.has(seller ?? ''),
  };
  return (
    <View style={styles.row}>
      <LocalizedText path="pos/sale/line/label/bySeller" />
      {sellers ? (
        <Select
          {...shared}
          multi
          withCheckboxes
          selectedItems={sellers}
          onSelect={(ids) => setSellers([...new Set([...sellers, ...listOf(ids)])])}
          onRemove={(ids) => setSellers(sellers.filter((id) => !listOf(ids).includes(id)))}
        />
      ) : (
        <Select {...shared} selectedItem={seller} onSelect={setSeller} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  field: { width: 168 },
});
