/*
 * Shows a list over an immutable map, once with twenty thousand rows to try its scrolling and once
 * empty to show its placeholder. Both stories share the same data and the same row renderer.
 */
import { OrderedMap } from 'immutable';
import { StyleSheet, View } from 'react-native';
import { VirtualizedListImmutableMap } from '../../components/lists/VirtualizedListImmutableMap';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import type { StoryGroup } from '../story';

interface Customer {
  readonly name: string;
  readonly note?: string;
}

/**
 * Every seventh customer has a note, beginning with "Client 1", then "Client 8". For the others
 * the condition spreads false, which adds no field.
 */
const customers = OrderedMap(
  Array.from({ length: 20_000 }, (_, index): [string, Customer] => [
    `${index}`,
    { name: `Client ${index + 1}`, ...(index % 7 === 0 && { note: 'Préfère les rendez-vous du matin.' }) },
  ]),
);

/**
 * Defined once outside the stories, so the list gets the same function at each render.
 */
const renderCustomer = ({ item: { name, note } }: { item: Customer }) => (
  <View style={styles.row}>
    <Text>{name}</Text>
    {note && <Text style={styles.note}>{note}</Text>}
  </View>
);

export default {
  title: 'VirtualizedListImmutableMap',
  stories: [
    {
      name: 'Twenty thousand rows',
      render: ({ action }) => (
        <VirtualizedListImmutableMap
          immutableData={customers}
          renderItem={renderCustomer}
          onEndReached={action('onEndReached')}
        />
      ),
    },
    {
      name: 'Empty',
      // An immutable map is never changed in place: clear() returns an empty one and leaves the
      // rows of the other story alone.
      render: () => (
        <VirtualizedListImmutableMap
          immutableData={customers.clear()}
          renderItem={renderCustomer}
          ListEmptyComponent={<Text>–</Text>}
        />
      ),
    },
  ],
} satisfies StoryGroup;

const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    paddingVertical: 10,
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  note: { color: colors.grey700, fontSize: 12 },
});
