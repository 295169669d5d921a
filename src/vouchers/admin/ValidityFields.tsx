import { OrderedMap } from 'immutable';
import { StyleSheet, View } from 'react-native';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { LocalizedText } from '../../components/LocalizedText';
import { Select } from '../../components/selects/Select';
import { useTranslate } from '../../i18n/translation';
import type { Validity } from '../validity';

const UNITS = ['days', 'months', 'years'] as const;
type Unit = (typeof UNITS)[number];

/** How long something that is sold can be used, as a form holds it. */
export interface TypedValidity {
  readonly duration: number | null;
  readonly unit: Unit;
}

const SINGULAR = { days: 'day', months: 'month', years: 'year' } as const;

/** Stored as it is read: 1 "month", 2 "months". */
const unitAt = (duration: number | null, unit: Unit) => (duration === 1 ? SINGULAR[unit] : unit);

export const typedValidity = (stored?: Validity | null): TypedValidity => ({
  duration: stored?.duration || 12,
  unit: UNITS.find((unit) => stored?.unit && unit.startsWith(stored.unit)) ?? 'months',
});

export const storedValidity = ({ duration, unit }: TypedValidity) => ({ duration, unit: unitAt(duration, unit) });

interface ValidityFieldsProps extends TypedValidity {
  /** The group of its texts. */
  texts: string;
  change: (changes: Partial<TypedValidity>) => void;
}

/** "… is valid for 12 months." */
export function ValidityFields({ texts, duration, unit, change }: ValidityFieldsProps) {
  const translate = useTranslate();
  const items = OrderedMap(UNITS.map((each) => [each, { name: translate(`${texts}/${unitAt(duration, each)}`) }]));
  return (
    <View style={styles.fields}>
      <LocalizedText path={`${texts}/text`} />
      <IntegerInput
        width={70}
        nullify
        noNegativeValue
        value={duration}
        setValue={(typed) => change({ duration: typed })}
      />
      <Select<Unit> items={items} selectedItem={unit} onSelect={(chosen) => change({ unit: chosen })} />
    </View>
  );
}

const styles = StyleSheet.create({ fields: { flexDirection: 'row', alignItems: 'center', gap: 12 } });
