import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { InputWithUnit } from '../../components/inputs/InputWithUnit';
import { LocalizedText } from '../../components/LocalizedText';
import { colors, UI } from '../../components/theme';
import { useTranslate } from '../../i18n/translation';

/** Percent of the price. An emptied field counts as 0. */
export interface Rates {
  readonly depositRate: number;
  readonly lateCancellationRate: number;
  readonly noShowRate: number;
}

interface NumberFieldProps {
  title: string;
  unit: string;
  value: number;
  setValue: (value: number) => void;
  maxValue?: number;
  children?: ReactNode;
}

/** A whole number under its title, with what stands behind it. */
export function NumberField({ title, unit, setValue, children, ...input }: NumberFieldProps) {
  const translate = useTranslate();
  return (
    <View role="group" aria-label={translate(title)} style={styles.field}>
      <LocalizedText path={title} style={styles.title} />
      <View style={styles.row}>
        <InputWithUnit
          {...input}
          unit={translate(unit)}
          noNegativeValue
          setValue={(typed) => setValue(Math.abs(typed ?? 0) || 0)}
        />
        {children}
      </View>
    </View>
  );
}

interface RateInputsProps {
  rates: Rates;
  change: (rates: Partial<Rates>) => void;
  isDeposit: boolean;
}

const RATE = { unit: 'punctuation/percentSign', maxValue: 100 };

export const RateInputs = ({ rates, change, isDeposit }: RateInputsProps) =>
  isDeposit ? (
    <NumberField
      {...RATE}
      title="common/deposit/title"
      value={rates.depositRate}
      setValue={(depositRate) => change({ depositRate })}
    >
      <LocalizedText path="common/deposit/minimum" style={styles.note} />
    </NumberField>
  ) : (
    <>
      <NumberField
        {...RATE}
        title="common/lateChargesValue"
        value={rates.lateCancellationRate}
        setValue={(lateCancellationRate) => change({ lateCancellationRate })}
      />
      <NumberField
        {...RATE}
        title="common/noShowChargesValue"
        value={rates.noShowRate}
        setValue={(noShowRate) => change({ noShowRate })}
      />
    </>
  );

const styles = StyleSheet.create({
  field: { flexShrink: 1, minWidth: 140, gap: 8 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  note: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: colors.grey800 },
});
