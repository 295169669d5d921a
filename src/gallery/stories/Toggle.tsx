/*
 * Shows a group of twelve toggles of which several can be on at once. WithValue holds the list of
 * selected keys, from which each item's state is derived.
 */
import { OrderedMap } from 'immutable';
import { View } from 'react-native';
import { Toggle } from '../../components/pickers/Toggle';
import { UI } from '../../components/theme';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';
import { WithValue } from '../WithValue';

/**
 * Keys are strings, "1" to "12", and so must be the entries of the "selected" knob: the number 2
 * would match no item.
 */
const days = OrderedMap(Array.from({ length: 12 }, (_, index) => [`${index + 1}`, { label: `${index + 1}` }]));

export default {
  title: 'Toggle',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      // With "2" and "7" selected, pressing "7" leaves ["2"], and pressing "3" gives ["2", "7",
      // "3"].
      render: ({ knobs, action }) => (
        <WithValue<readonly string[]> initial={knobs.object('selected', ['2', '7'])} log={action('toggle')}>
          {(selected, select) => (
            <View style={{ padding: 24, backgroundColor: UI.backgroundGrey }}>
              <Toggle
                items={days}
                groupItemsBy={knobs.number('groupItemsBy', 5)}
                disabled={knobs.boolean('disabled', false)}
                isSelected={(key) => selected.includes(key)}
                toggle={(key) =>
                  select(selected.includes(key) ? selected.filter((other) => other !== key) : [...selected, key])
                }
              />
            </View>
          )}
        </WithValue>
      ),
    },
  ],
} satisfies StoryGroup;
