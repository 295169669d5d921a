// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen, within } from '@testing-library/react';
import { OrderedMap } from 'immutable';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { drawnRows } from './drawnRows';
import { NestedList } from './NestedList';
import { SortableList, type SortableRowProps } from './SortableList';
import { VirtualizedListImmutableMap } from './VirtualizedListImmutableMap';

afterEach(cleanup);

describe('drawnRows', () => {
  const height = (index: number) => (index % 2 === 0 ? 40 : 60);

  it.each([
    ['the first rows at the top', 20_000, { top: 0, bottom: 500 }, { first: 0, end: 16, above: 0, below: 999_200 }],
    [
      'rows before and after what is seen',
      20_000,
      { top: 5000, bottom: 5500 },
      { first: 95, end: 116, above: 4740, below: 994_200 },
    ],
    [
      'one row when the list lies below the screen',
      20,
      { top: -900, bottom: -400 },
      { first: 0, end: 1, above: 0, below: 960 },
    ],
    [
      'the last row when the list became short',
      3,
      { top: 5000, bottom: 5500 },
      { first: 2, end: 3, above: 100, below: 0 },
    ],
    ['nothing of an empty list', 0, { top: 0, bottom: 500 }, { first: 0, end: 0, above: 0, below: 0 }],
  ])('draws %s', (_, count, stretch, rows) => {
    expect(drawnRows(height, count, stretch)).toEqual(rows);
  });
});

it('draws the first rows of a long map at once, and what stands for an empty one', () => {
  const renderItem = ({ item }: { item: string }) => <Text>{item}</Text>;
  const long = OrderedMap(Array.from({ length: 500 }, (_, index): [string, string] => [`k${index}`, `row ${index}`]));
  const { rerender } = render(<VirtualizedListImmutableMap immutableData={long} renderItem={renderItem} />);
  expect(screen.getAllByText(/^row/).map(({ textContent }) => textContent)).toEqual(
    Array.from({ length: 15 }, (_, index) => `row ${index}`),
  );
  rerender(
    <VirtualizedListImmutableMap
      immutableData={OrderedMap<string, string>()}
      renderItem={renderItem}
      ListEmptyComponent={<Text>empty</Text>}
    />,
  );
  expect(screen.getByText('empty')).toBeTruthy();
});

const Row = ({ item, children }: SortableRowProps<{ name: string }>) => (
  <View testID="row">
    <Text>{item.name}</Text>
    {children}
  </View>
);

describe('SortableList', () => {
  const products = OrderedMap([
    ['a', { name: 'Zeste' }],
    ['b', { name: 'ambre' }],
    ['c', { name: 'Élixir' }],
  ]);
  const move = (row: number, way: string) => {
    const drawn = screen.getAllByTestId('row')[row];
    if (drawn) fireEvent.click(within(drawn).getByRole('button', { name: new RegExp(`^controls/move${way}`) }));
  };
  const names = () => screen.getAllByTestId('row').map(({ textContent }) => textContent);

  it('moves a row at once and then reports the order, which other data replace', async () => {
    const onSort = vi.fn();
    const { rerender } = render(<SortableList data={products} rowComponent={Row} onSort={onSort} />);
    move(1, 'Down');
    expect(names()).toEqual(['Zeste', 'Élixir', 'ambre']);
    await vi.waitFor(() => expect(onSort.mock.calls).toEqual([[['a', 'c', 'b']]]));
    rerender(<SortableList data={products.take(2)} rowComponent={Row} onSort={onSort} />);
    expect(names()).toEqual(['Zeste', 'ambre']);
  });

  it('moves no row beyond the ends or before the first movable one', async () => {
    const onSort = vi.fn();
    render(<SortableList data={products} rowComponent={Row} onSort={onSort} isFirstKey={1} />);
    move(1, 'Up');
    move(2, 'Down');
    expect(names()).toEqual(['Zeste', 'ambre', 'Élixir']);
    move(2, 'Up');
    await vi.waitFor(() => expect(onSort.mock.calls).toEqual([[['a', 'c', 'b']]]));
  });

  it('reports the order by name, whatever the case and accents, and leaves the rows to their owner', () => {
    const onSort = vi.fn();
    render(<SortableList data={products} rowComponent={Row} onSort={onSort} />);
    fireEvent.click(screen.getByRole('button', { name: 'products/set/buttons/sortAlphabetically' }));
    expect(onSort.mock.calls).toEqual([[['b', 'c', 'a']]]);
    expect(names()).toEqual(['Zeste', 'ambre', 'Élixir']);
  });

  it('offers no order before there are rows', () => {
    render(<SortableList rowComponent={Row} onSort={vi.fn()} />);
    expect(screen.queryByRole('button')).toBeNull();
  });
});

const catalogue = {
  Hair: [
    { key: 'cut', title: 'Cut' },
    { key: 'color', title: 'Color', giftVoucher: true },
  ],
  Care: { Face: [{ key: 'mask', title: 'Mask' }], Empty: [], note: 'not a set' },
};

function Chosen({ log }: { log: (ids: string[]) => void }) {
  const [selected, setSelected] = useState(['color', 'gone']);
  const change = (ids: string[]) => {
    log(ids);
    setSelected(ids);
  };
  return (
    <NestedList
      data={catalogue}
      idKey="key"
      displayKey="title"
      selected={selected}
      setSelected={change}
      firstLabelFalse="off"
    />
  );
}

it('chooses items of a nested list singly, by set and by group', () => {
  const log = vi.fn();
  render(<Chosen log={log} />);
  const state = (name: string) => screen.getByRole('checkbox', { name }).getAttribute('aria-checked');
  const press = (name: string) => fireEvent.click(screen.getByRole('checkbox', { name }));
  expect(['Hair', 'Color', 'Care', 'Empty'].map(state)).toEqual(['mixed', 'true', 'false', 'true']);
  expect(screen.queryByText('note')).toBeNull();
  expect(screen.queryByText('off')).toBeNull();

  for (const name of ['Hair', 'Care', 'Hair', 'Empty', 'Mask']) press(name);
  expect(log.mock.calls.flat()).toEqual([
    ['color', 'gone', 'cut'],
    ['color', 'gone', 'cut', 'mask'],
    ['gone', 'mask'],
    ['gone', 'mask'],
    ['gone'],
  ]);
});
