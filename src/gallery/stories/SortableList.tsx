/*
 * Shows a sortable list of four services whose order is kept in React state. The list reports a
 * new order as an array of keys, which is logged and then used to reorder the map that goes back
 * into it.
 */
import { OrderedMap } from 'immutable';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ColorSquare } from '../../components/ColorSquare';
import { SortableList, type SortableRowProps } from '../../components/lists/SortableList';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup, StoryTools } from '../story';

interface Service {
  readonly name: string;
  readonly color: string;
}

/**
 * The lowercase 'baume' tells two alphabetical orders apart: ignoring case it comes before
 * 'Brushing', but by character code it comes last.
 */
const services = OrderedMap<string, Service>([
  ['cut', { name: 'Coupe femme', color: '#4299E1' }],
  ['blowDry', { name: 'Brushing', color: '#ED64A6' }],
  ['color', { name: 'Couleur et mèches', color: '#2B6CB0' }],
  ['care', { name: 'baume', color: '#38B2AC' }],
]);

/**
 * The children come from SortableList and land at the end of the row, because the name's flex of 1
 * takes the free width.
 */
const ServiceRow = ({ item, children }: SortableRowProps<Service>) => (
  <View style={styles.row}>
    <ColorSquare small color={item.color} />
    <Text style={styles.name}>{item.name}</Text>
    {children}
  </View>
);

function Sorted({ knobs, action }: StoryTools) {
  const [data, setData] = useState(services);
  const log = action('onSort');
  const onSort = (keys: string[]) => {
    log(keys);
    // Each entry is ranked by its key's place in the array: with care, cut, blowDry, color, care
    // gets 0 and moves to the front. A key absent from the array would get -1 and come first.
    setData(data.sortBy((_, key) => keys.indexOf(key)));
  };
  return (
    <SortableList
      data={data}
      rowComponent={ServiceRow}
      onSort={onSort}
      sortByAlphabetic={knobs.boolean('sortByAlphabetic', true)}
    />
  );
}

export default {
  title: 'SortableList',
  frames: [PaddedScrollFrame],
  stories: [{ name: 'Default', render: (tools) => <Sorted {...tools} /> }],
} satisfies StoryGroup;

const styles = StyleSheet.create({
  row: {
    paddingHorizontal: 16,
    paddingVertical: 4,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  name: { flex: 1 },
});
