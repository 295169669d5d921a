/*
 * Shows the autocomplete over a large list of customers and over a short list of number codes.
 * Both sources are ordered maps built once when the module loads, so drawing a story again does
 * not build them again.
 */
import { OrderedMap, Range } from 'immutable';
import { Autocomplete } from '../../components/inputs/Autocomplete';
import { colors } from '../../components/theme';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup } from '../story';

const FIRST_NAMES = ['Camille', 'Élodie', 'Inès', 'Jürgen', 'Léa', 'Maëlle', 'Noor', 'Théo'];
const LAST_NAMES = ['Arnaud', "D'Hondt", 'Garcia', 'Lefèvre', "L'Or", 'Müller', 'Peeters', 'Weiß'];

/**
 * The first name changes at each index and the last name every eight, so the 64 pairs repeat
 * through 20,000 customers. Index 10 gives Inès (10 % 8 = 2) and D'Hondt (floor(10 / 8) = 1).
 * Equal names still have their own key and phone, since the phone grows by 37 each time and keeps
 * its length.
 */
const customers = OrderedMap(
  Range(0, 20_000).map((index): [string, { name: string; phone: string }] => [
    `customer-${index}`,
    {
      name: `${FIRST_NAMES[index % 8]} ${LAST_NAMES[Math.floor(index / 8) % 8]}`,
      phone: `+336${String(10_000_000 + index * 37)}`,
    },
  ]),
);

/**
 * Two of the codes begin with 12, so that start leaves more than one match.
 */
const vouchers = OrderedMap(['12345678', '12409911', '98007121'].map((id) => [id, { id }]));

export default {
  title: 'Autocomplete',
  frames: [PaddedScrollFrame],
  stories: [
    {
      name: 'Customers',
      render: ({ knobs, action }) => (
        <Autocomplete
          source={customers}
          match={['name', 'phone']}
          localizedPlaceholder="customers/menu/title"
          value={knobs.text('value')}
          disabled={knobs.boolean('disabled', false)}
          matchPhones={knobs.boolean('matchPhones', true)}
          width={300}
          onFocusedWidth={600}
          dropdownBackGroundColor={colors.overlay}
          downOnFocus
          keepFocusOnInput
          onSelect={action('onSelect')}
          onCreate={action('onCreate')}
          onAdmin={action('onAdmin')}
          onFocus={action('onFocus')}
          onBlur={action('onBlur')}
        />
      ),
    },
    {
      name: 'Numbers in pairs',
      // Only the id is matched and phone matching is off, since these entries hold nothing else.
      render: ({ action }) => (
        <Autocomplete
          source={vouchers}
          match={['id']}
          matchPhones={false}
          spacedId
          keyboardType="numeric"
          localizedPlaceholder="actions/search"
          width={354}
          onFocusedWidth={354}
          onSelect={action('onSelect')}
        />
      ),
    },
  ],
} satisfies StoryGroup;
