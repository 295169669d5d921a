/*
 * Gives each numeric input a story of its own, followed by one with two inputs side by side in a
 * row. In the single-input stories WithValue holds the number, so typing feeds back into the field
 * and is logged as setValue. The row story keeps no state.
 */
import { InputsRow } from '../../components/inputs/InputsRow';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { PercentInput } from '../../components/inputs/PercentInput';
import { PriceInput } from '../../components/inputs/PriceInput';
import { PriceInputWithUnit } from '../../components/inputs/PriceInputWithUnit';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup } from '../story';
import { WithValue } from '../WithValue';

export default {
  title: 'Numeric inputs',
  frames: [PaddedScrollFrame],
  stories: [
    {
      name: 'IntegerInput',
      // The type argument widens the held value to number | null, so the input can hand back null
      // as well as a number. The nullify knob starts at true here, and maxValue at 1000.
      render: ({ knobs, action }) => (
        <WithValue<number | null> initial={knobs.number('value', 12)} log={action('setValue')}>
          {(value, setValue) => (
            <IntegerInput
              aria-label="Nombre"
              value={value}
              setValue={setValue}
              width={90}
              nullify={knobs.boolean('nullify', true)}
              noNegativeValue={knobs.boolean('noNegativeValue', false)}
              maxValue={knobs.number('maxValue', 1000)}
            />
          )}
        </WithValue>
      ),
    },
    {
      name: 'PriceInput',
      // Null is accepted as in the IntegerInput story, but nullify starts at false.
      render: ({ knobs, action }) => (
        <WithValue<number | null> initial={knobs.number('value', 1250)} log={action('setValue')}>
          {(value, setValue) => (
            <PriceInput
              aria-label="Prix"
              value={value}
              setValue={setValue}
              nullify={knobs.boolean('nullify', false)}
              disabled={knobs.boolean('disabled', false)}
            />
          )}
        </WithValue>
      ),
    },
    {
      name: 'PriceInputWithUnit',
      render: ({ knobs, action }) => (
        <WithValue<number | null> initial={knobs.number('value', 2500)} log={action('setValue')}>
          {(value, setValue) => <PriceInputWithUnit value={value} setValue={setValue} unit={knobs.text('unit', '€')} />}
        </WithValue>
      ),
    },
    {
      name: 'PercentInput',
      // No type argument is given, so the value's type is inferred from the initial knob value,
      // 12.5.
      render: ({ knobs, action }) => (
        <WithValue initial={knobs.number('value', 12.5)} log={action('setValue')}>
          {(value, setValue) => <PercentInput aria-label="Remise" value={value} setValue={setValue} />}
        </WithValue>
      ),
    },
    {
      name: 'InputsRow',
      // Both values are constants and setValue is just the logging action, so an edit is reported
      // but not stored: the inputs keep receiving 1250 and 20.
      render: ({ knobs, action }) => (
        <InputsRow label="customer/placeholder/phone" largeLabel={knobs.boolean('largeLabel', false)}>
          <PriceInput value={1250} setValue={action('setValue')} />
          <PercentInput value={20} setValue={action('setValue')} />
        </InputsRow>
      ),
    },
  ],
} satisfies StoryGroup;
