import { OrderedMap } from 'immutable';
import { Select } from '../../components/selects/Select';
import { useTranslate } from '../../i18n/translation';

interface ChoiceProps<Value extends string> {
  /** The beginning of their texts. */
  texts: string;
  values: readonly Value[];
  value?: Value | null;
  setValue: (value: Value) => void;
}

/** A choice among a few values, each with a text of its own. */
export function Choice<Value extends string>({ texts, values, value, setValue }: ChoiceProps<Value>) {
  const translate = useTranslate();
  const items = OrderedMap(values.map((each) => [each, { name: translate(`${texts}/${each}`) }]));
  return <Select<Value> items={items} selectedItem={value} onSelect={setValue} />;
}
