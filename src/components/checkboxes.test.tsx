// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { OrderedMap } from 'immutable';
import { afterEach, expect, it, vi } from 'vitest';
import { Checkbox } from './Checkbox';
import { type CheckboxNode, CheckboxTree } from './CheckboxTree';

afterEach(cleanup);

it.each([
  [true, 'true'],
  [1, 'true'],
  ['partial', 'mixed'],
  [false, 'false'],
  [undefined, 'false'],
])('a check box whose state is %s says %s', (checked, said) => {
  const onPress = vi.fn();
  const { rerender } = render(<Checkbox label="Cut" checked={checked} onPress={onPress} />);
  const box = screen.getByRole('checkbox', { name: 'Cut' });
  expect(box.getAttribute('aria-checked')).toBe(said);
  fireEvent.click(box);
  rerender(<Checkbox label="Cut" checked={checked} disabled onPress={onPress} />);
  fireEvent.click(screen.getByRole('checkbox'));
  expect(onPress).toHaveBeenCalledOnce();
});

const members = OrderedMap<string, CheckboxNode>([
  ['b', { name: 'Marie' }],
  ['a', { name: 'Karim' }],
]);
const tree = OrderedMap<string, CheckboxNode>([
  ['hair', { name: 'Hair', selected: 'partial', children: members }],
  ['empty', { name: 'Nobody', children: OrderedMap() }],
  ['other', { name: 'Other' }],
]);

it('a tree of check boxes tells which leaves lie below the pressed one', () => {
  const onPress = vi.fn();
  render(<CheckboxTree tree={tree} onPress={onPress} />);
  for (const name of ['Hair', 'Karim', 'Nobody', 'Other']) fireEvent.click(screen.getByRole('checkbox', { name }));
  expect(onPress.mock.calls).toEqual([[['b', 'a']], [['a']], [[]], [['other']]]);
});

it.each([
  [false, ['Marie', 'Karim', 'Other']],
  [true, ['Hair', 'Marie', 'Karim', 'Nobody', 'Other']],
])('of a tree of radio buttons, sets can be pressed: %s', (multiple, names) => {
  render(<CheckboxTree radio multiple={multiple} tree={tree} onPress={() => {}} />);
  expect(screen.getAllByRole('radio').map(({ textContent }) => textContent)).toEqual(names);
});
