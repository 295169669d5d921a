import { StyleSheet, View } from 'react-native';
import { Checkbox } from '../../../components/Checkbox';
import { InputsRow } from '../../../components/inputs/InputsRow';
import { PriceInputWithUnit } from '../../../components/inputs/PriceInputWithUnit';
import { LocalizedText } from '../../../components/LocalizedText';
import { useTranslate } from '../../../i18n/translation';
import type { PartProps } from './draft';
import { hasPrice } from './packageSteps';

/** One price, a range, or a price that is told on quotation. */
export function ServicePrices({ draft, change }: PartProps) {
  const translate = useTranslate();
  const { price, minPrice, maxPrice, onQuotation, steps } = draft;
  const isRange = Boolean(minPrice || maxPrice);
  const bound = (label: string, value: number | null, setValue: (value: number | null) => void) => (
    <PriceInputWithUnit
      unit="€"
      noNegativeValue
      aria-label={translate(label)}
      value={value}
      disabled={Boolean(price)}
      setValue={setValue}
    />
  );
  return (
    <InputsRow label="services/service/labels/priceAllTaxesIncluded">
      <View style={styles.column}>
        <View style={styles.row}>
          <PriceInputWithUnit
            unit="€"
            noNegativeValue
            aria-label={translate('services/service/labels/priceAllTaxesIncluded')}
            value={price}
            disabled={isRange || Boolean(steps?.some(hasPrice))}
            setValue={(typed) => change({ price: typed, minPrice: null, maxPrice: null })}
          />
          <LocalizedText path="services/service/labels/orFrom" />
          {bound('services/service/labels/orFrom', minPrice, (typed) => change({ minPrice: typed, price: null }))}
          <LocalizedText path="services/service/labels/priceTo" />
          {bound('services/service/labels/priceTo', maxPrice, (typed) => change({ maxPrice: typed, price: null }))}
        </View>
        <Checkbox
          checked={onQuotation}
          localizedLabel="price/label/onQuotation"
          onPress={() => change({ onQuotation: !onQuotation })}
          style={styles.box}
        />
      </View>
    </InputsRow>
  );
}

const styles = StyleSheet.create({
  column: { gap: 4 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12, minHeight: 63 },
  box: { paddingLeft: 0 },
});
