import { StyleSheet, View } from 'react-native';
import { ColorSquare } from '../../components/ColorSquare';
import { useFieldFrame } from '../../components/inputs/fieldStyles';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { UI } from '../../components/theme';
import type { Service } from '../../core/business/records';
import { typedPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import { PAUSE } from './records';

interface StepDurationPriceProps {
  duration: number;
  /** Without it the duration is only shown. */
  setDuration?: (minutes: number) => void;
  price?: string | null;
  setPrice: (price: string) => void;
  canEditPrice: boolean;
  hidePrice?: boolean;
}

export function StepDurationPrice(props: StepDurationPriceProps) {
  const { duration, setDuration, price, setPrice, canEditPrice, hidePrice = false } = props;
  const frame = useFieldFrame();
  const translate = useTranslate();
  return (
    <View style={styles.row}>
      {setDuration ? (
        <IntegerInput
          aria-label={translate('services/service/labels/duration')}
          value={duration}
          setValue={(minutes) => setDuration(minutes || 0)}
          width={70}
          centered
          noNegativeValue
          keyboardType="numeric"
          disabled={!canEditPrice}
        />
      ) : (
        <View style={[frame, styles.sum]}>
          <Text>{duration}</Text>
        </View>
      )}
      <LocalizedText path="pos/min" />
      {hidePrice ? (
        <View style={styles.noPrice} />
      ) : (
        <>
          <TextInput
            aria-label={translate('pos/receipt/price')}
            value={price ?? ''}
            onChangeText={(typed) => setPrice(typedPrice(typed).replace(/-/g, ''))}
            width={UI.priceInputWidth}
            centered
            keyboardType="decimal-pad"
            disabled={!canEditPrice}
          />
          <LocalizedText path="punctuation/euroSign" style={styles.unit} />
        </>
      )}
    </View>
  );
}

/** A part of a composite service, which is not exchanged. */
export function StepServiceCard({ serviceId, service }: { serviceId?: string; service?: Service }) {
  const frame = useFieldFrame();
  return (
    <View style={[frame, styles.card]}>
      {serviceId === PAUSE ? (
        <LocalizedText path="service/placeholder/pause" />
      ) : (
        <>
          <ColorSquare color={service?.color || '#444'} style={styles.square} />
          <Text numberOfLines={1}>{service?.name ?? '…'}</Text>
        </>
      )}
    </View>
  );
}

const GAP = 8;
const UNIT_WIDTH = 9;

const styles = StyleSheet.create({
  // Level with the first line of a row that has several.
  row: { flexDirection: 'row', alignSelf: 'flex-start', alignItems: 'center', gap: GAP },
  unit: { width: UNIT_WIDTH },
  noPrice: { width: UI.priceInputWidth + GAP + UNIT_WIDTH },
  sum: { width: 70, height: 44, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgb(240, 240, 240)' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    minWidth: 160,
    height: 44,
    backgroundColor: 'rgb(240, 240, 240)',
  },
  square: { width: 18, height: 18, borderRadius: 2, marginRight: 10 },
});
