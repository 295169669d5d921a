import { OrderedMap } from 'immutable';
import { useMemo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { Select } from './Select';

interface ChoiceProps<Value extends string> {
  values: readonly Value[];
  /** The translation key of each value. */
  labelOf: (value: Value) => string;
  value?: Value | null | undefined;
  onSelect: (value: Value) => void;
  'aria-label'?: string;
  style?: StyleProp<ViewStyle>;
}

/** Offers a few values by their translated names. */
export function Choice<Value extends string>({ values, labelOf, value, onSelect, style, ...name }: ChoiceProps<Value>) {
  const translate = useTranslate();
  const items = useMemo(
    () => OrderedMap(values.map((each) => [each, { name: translate(labelOf(each)) }] as const)),
    [values, labelOf, translate],
  );
  return <Select<Value> {...name} items={items} selectedItem={value} onSelect={onSelect} customStyle={style} />;
}
