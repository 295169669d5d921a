import { StyleSheet, View } from 'react-native';
import { InputsRow } from '../../../components/inputs/InputsRow';
import { InputWithUnit } from '../../../components/inputs/InputWithUnit';
import { PriceInputWithUnit } from '../../../components/inputs/PriceInputWithUnit';
import { Text } from '../../../components/Text';
import { colors } from '../../../components/theme/colors';
import { useTranslate } from '../../../i18n/translation';
import type { PartProps } from './draft';
import { type DraftStep, durationOfSteps, hasPrice, isPause, priceOfSteps } from './packageSteps';

/** The steps of a package, in their order. It is priced as a whole or step by step, and lasts as long as they do. */
export function ServiceSteps({ draft, change, salon }: PartProps) {
  const translate = useTranslate();
  const { steps, price, minPrice, maxPrice } = draft;
  if (!steps) return null;
  const canPriceSteps = minPrice === null && maxPrice === null && (!price || steps.some(hasPrice));

  const replace = (index: number, fields: Partial<DraftStep>) =>
    steps.map((step, place) => (place === index ? { ...step, ...fields } : step));
  const setDuration = (index: number, duration: number | null) => {
    const changed = replace(index, { duration });
    change({ steps: changed, duration: durationOfSteps(changed) });
  };
  const setPrice = (index: number, typed: number | null) => {
    const changed = replace(index, { price: typed });
    change({ steps: changed, price: priceOfSteps(changed) || null });
  };

  return (
    <InputsRow label="services/service/labels/sequence">
      <View style={styles.steps}>
        {steps.map((step, index) => {
          const name = isPause(step) ? translate('service/pause') : (salon.services.get(step.serviceId)?.name ?? '');
          return (
            <View key={index} role="group" aria-label={name} style={styles.step}>
              <Text numberOfLines={2} style={styles.name}>
                {name}
              </Text>
              <InputWithUnit
                unit={translate('durations/short/minutes')}
                noNegativeValue
                value={step.duration}
                setValue={(typed) => setDuration(index, typed)}
              />
              {!isPause(step) && (
                <PriceInputWithUnit
                  unit="€"
                  noNegativeValue
                  value={step.price}
                  disabled={!canPriceSteps}
                  setValue={(typed) => setPrice(index, typed)}
                />
              )}
            </View>
          );
        })}
      </View>
    </InputsRow>
  );
}

const styles = StyleSheet.create({
  steps: { gap: 12 },
  step: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { width: 260, color: colors.grey900, lineHeight: 20 },
});
