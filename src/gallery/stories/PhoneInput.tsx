/*
 * Shows the phone input with its country and number kept together in one WithValue state.
 */
import { PhoneInput } from '../../components/inputs/PhoneInput';
import { France } from '../../helpers/countries';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup } from '../story';
import { WithValue } from '../WithValue';

export default {
  title: 'PhoneInput',
  frames: [PaddedScrollFrame],
  stories: [
    {
      name: 'Default',
      // Each handler copies the current phone and replaces one field. Passing the changed field
      // alone would drop the other: setPhone({ number }) would lose the country.
      render: ({ knobs, action }) => (
        <WithValue
          initial={{ country: France, number: knobs.text('number', '06 12 34 56 78') }}
          log={action('onChange')}
        >
          {(phone, setPhone) => (
            <PhoneInput
              {...phone}
              onCountryChange={(country) => setPhone({ ...phone, country })}
              onNumberChange={(number) => setPhone({ ...phone, number })}
              width={320}
              disabled={knobs.boolean('disabled', false)}
            />
          )}
        </WithValue>
      ),
    },
  ],
} satisfies StoryGroup;
