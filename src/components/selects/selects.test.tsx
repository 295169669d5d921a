// @vitest-environment happy-dom
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { List, OrderedMap } from 'immutable';
import { type ReactElement, useState } from 'react';
import { Provider } from 'react-redux';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { globalUI } from '../../core/globalUI/state';
import { DropdownWrapper } from '../layers/DropdownWrapper';
import { InlineMultiSelect } from './InlineMultiSelect';
import { findItem, type SelectItem } from './items';
import { MultiSelect } from './MultiSelect';
import { Select } from './Select';
import { SelectRelooking } from './SelectRelooking';
import { ServiceSelectCard } from './ServiceSelectCard';
import { SimpleSelect } from './SimpleSelect';
import { serviceDetails } from './serviceDetails';

// Renders share one document, so without this the queries of `screen` would also find what earlier
// tests drew.
afterEach(cleanup);

/**
 * Ids differ from names, so reported and shown values can be told apart. `blowDry` is disabled: a
 * press on it alone does nothing, yet it goes along with its whole set.
 */
const services = OrderedMap<string, SelectItem>([
  [
    'hair',
    {
      name: 'Hair',
      children: OrderedMap<string, SelectItem>([
        ['cut', { name: 'Coupe' }],
        ['color', { name: 'Couleur' }],
        ['blowDry', { name: 'Brushing', isDisabled: true }],
      ]),
    },
  ],
  ['care', { name: 'Care', children: OrderedMap<string, SelectItem>([['massage', { name: 'Massage' }]]) }],
]);

/**
 * A new store for each call keeps the state of one test out of the next. The element and
 * `DropdownWrapper` share it through the same provider.
 */
const draw = (element: ReactElement) =>
  render(
    <Provider store={legacy_createStore(combineReducers({ globalUI }))}>
      {element}
      <DropdownWrapper />
    </Provider>,
  );

interface CheckedServicesProps {
  look: typeof Select | typeof SelectRelooking;
  calls: (kind: string, ids: string | readonly string[]) => void;
}

/**
 * Plays the owner of a multiple choice: what a press reports comes back as `selectedItems`, so
 * that check boxes change between presses. `calls` gets the argument as it came, before
 * `[ids].flat()` makes a list of either form.
 */
function CheckedServices({ look: Field, calls }: CheckedServicesProps) {
  const [chosen, setChosen] = useState<readonly string[]>(['cut']);
  return (
    <Field
      multi
      withCheckboxes
      items={services}
      selectedItems={chosen}
      onSelect={(ids) => {
        calls('select', ids);
        setChosen([...chosen, ...[ids].flat()]);
      }}
      onRemove={(ids) => {
        calls('remove', ids);
        setChosen(chosen.filter((id) => ![ids].flat().includes(id)));
      }}
    />
  );
}

/**
 * `getByRole` throws unless exactly one element matches, so a press also proves that its target is
 * there once. The role tells a set's button from its check box of the same name.
 */
const press = (name: string, role = 'button') => fireEvent.click(screen.getByRole(role, { name }));
const isChecked = (name: string, role = 'checkbox') => screen.getByRole(role, { name }).getAttribute('aria-checked');

describe.each([
  ['Select', Select],
  ['SelectRelooking', SelectRelooking],
])('%s', (_, Field) => {
  it('opens on the set that holds the chosen item, and closes when another one is chosen', async () => {
    const onSelect = vi.fn();
    draw(<Field items={services} selectedItem="massage" onSelect={onSelect} />);
    press('Massage');
    // The chosen item lies in the second set, so finding its radio button shows that the set of
    // the choice was preferred to the first one.
    await vi.waitFor(() => expect(isChecked('Massage', 'radio')).toBe('true'));
    press('Hair');
    press('Coupe', 'radio');
    expect(onSelect.mock.calls).toEqual([['cut']]);
    expect(screen.queryByRole('radio')).toBeNull();
  });

  it('opens by itself when it is told to', async () => {
    draw(<Field open items={services} />);
    await screen.findByRole('radio', { name: 'Coupe' });
  });

  it('keeps the list of a multiple choice open and empties a partly chosen set by its check box', async () => {
    const calls = vi.fn();
    draw(<CheckedServices look={Field} calls={calls} />);
    press('Coupe');
    // One of three leaves is chosen, hence 'mixed'. The press that follows removes the whole set,
    // with the two leaves that were not chosen, one of them disabled.
    await vi.waitFor(() => expect(isChecked('Hair')).toBe('mixed'));
    press('Hair', 'checkbox');
    await vi.waitFor(() => expect(isChecked('Hair')).toBe('false'));
    press('Care', 'checkbox');
    await vi.waitFor(() => expect(isChecked('Massage')).toBe('true'));
    press('Massage', 'checkbox');
    // A set reports a list even when it has one leaf, while a leaf reports its bare id.
    expect(calls.mock.calls).toEqual([
      ['remove', ['cut', 'color', 'blowDry']],
      ['select', ['massage']],
      ['remove', 'massage'],
    ]);
  });

  it('shows its placeholder without a choice, and never opens when disabled', () => {
    draw(<Field items={services} selectedItem="" placeholder="Choose" disabled />);
    fireEvent.click(screen.getByText('Choose'));
    expect(screen.queryByRole('button')).toBeNull();
    expect(screen.queryByRole('radiogroup')).toBeNull();
  });
});

it('removes a chip of a multiple choice without opening the list', () => {
  const onRemove = vi.fn();
  draw(<Select multi items={services} selectedItems={['massage', 'gone', 'cut']} onRemove={onRemove} />);
  press('actions/remove Coupe');
  expect(onRemove.mock.calls).toEqual([['cut']]);
  expect(screen.queryByRole('group')).toBeNull();
});

it('shows one row for an inline list in which everything is chosen', () => {
  const clear = vi.fn();
  // The four leaves are chosen, the disabled one included, so one row named by the joined label
  // replaces the sets.
  draw(
    <InlineMultiSelect
      items={services}
      selectedItems={['cut', 'color', 'blowDry', 'massage']}
      localizeAllSelectedWith="all"
      allSelectedLabel="chosen"
      clear={clear}
    />,
  );
  press('all/chosen', 'checkbox');
  expect(clear).toHaveBeenCalledOnce();
  expect(screen.queryByText('Hair')).toBeNull();
});

it('finds a chosen item at the top, in a set, or among those that are not offered any more', () => {
  const alternateItems = OrderedMap({ old: { name: 'Old' } });
  const nameOf = (itemId: string) => findItem({ items: services, alternateItems, itemId })?.name;
  expect(['hair', 'color', 'old', 'unknown'].map(nameOf)).toEqual(['Hair', 'Couleur', 'Old', undefined]);
  // Without `items` the search ends at once, and the alternate items are not looked at.
  expect(findItem({ alternateItems, itemId: 'old' })).toBeNull();
});

it('checks all leaves of a set, disabled ones too, and keeps ids that the tree does not hold', () => {
  const setValue = vi.fn();
  const { rerender } = render(<MultiSelect tree={services} value={['gone', 'color']} setValue={setValue} />);
  expect(isChecked('Hair')).toBe('mixed');
  // The press on the disabled leaf adds no call. The one on the partly checked set adds the
  // missing leaves behind the ids that are there, unlike in the dropdown list, where it empties
  // the set.
  press('Brushing', 'checkbox');
  press('Hair', 'checkbox');
  expect(setValue.mock.calls).toEqual([[['gone', 'color', 'cut', 'blowDry']]]);

  // `setValue` is a mock that keeps nothing, so the new value is handed in here. With the three
  // leaves checked, a press takes them out and leaves the id that the tree does not hold.
  rerender(<MultiSelect tree={services} value={['gone', 'color', 'cut', 'blowDry']} setValue={setValue} />);
  press('Hair', 'checkbox');
  expect(setValue).toHaveBeenLastCalledWith(['gone']);
});

it('keeps the open set of a tree when another tablet adds one before it', () => {
  const { rerender } = render(<MultiSelect tree={services} setValue={vi.fn()} />);
  const nails: [string, SelectItem] = ['nails', { name: 'Nails', children: OrderedMap({ gel: { name: 'Gel' } }) }];
  rerender(<MultiSelect tree={OrderedMap([nails, ...services])} setValue={vi.fn()} />);
  // Gel would show if the open set were worked out again as the first one of the tree.
  expect(screen.queryByText('Gel')).toBeNull();
  expect(screen.getByText('Coupe')).toBeTruthy();
});

describe('ServiceSelectCard', () => {
  it('finds services by letters in their order, and reports the chosen one before it closes', () => {
    const calls: unknown[] = [];
    draw(
      <ServiceSelectCard
        flexWidth
        items={services}
        selectedItem="massage"
        onSelect={(id) => calls.push(id)}
        dismiss={() => calls.push('closed')}
      />,
    );
    expect(isChecked('Massage', 'radio')).toBe('true');
    // The letters c, p and e occur in this order in "Coupe", while "Couleur" has no p. The set
    // Care goes too, because its one service does not match.
    fireEvent.change(screen.getByRole('textbox'), { target: { value: 'cpe' } });
    expect(screen.getAllByRole('radio').map(({ textContent }) => textContent)).toEqual(['Coupe']);
    expect(screen.queryByText('Care')).toBeNull();
    press('Coupe', 'radio');
    expect(calls).toEqual(['cut', 'closed']);
  });

  it('stays on the pressed set and where it was scrolled to while services change, and starts anew after a search', () => {
    const card = (items: typeof services) => <ServiceSelectCard flexWidth items={items} selectedItem="massage" />;
    const draw = (items: typeof services) => <Provider store={store}>{card(items)}</Provider>;
    const store = legacy_createStore(combineReducers({ globalUI }));
    const { rerender } = render(draw(services));
    press('Hair');
    // The spy comes after the first render, so that any scrolling done on opening is not counted.
    const scrolled = vi.spyOn(Element.prototype, 'scroll');
    rerender(draw(services.map((set) => ({ ...set, color: '#fff' }))));
    expect(screen.getByText('Coupe')).toBeTruthy();
    expect(scrolled).not.toHaveBeenCalled();

    // Hair was open before the search; once the field is empty again, the card is back on the set
    // of the chosen item.
    for (const value of ['cpe', '']) fireEvent.change(screen.getByRole('textbox'), { target: { value } });
    expect(screen.getByText('Massage')).toBeTruthy();
    expect(scrolled).toHaveBeenCalled();
  });

  it('says so when there is nothing to choose', () => {
    draw(<ServiceSelectCard items={OrderedMap()} />);
    expect(screen.getByText('service/calendar/error')).toBeTruthy();
  });

  it.each([
    [{}, ''],
    [{ duration: 60, price: 3550 }, ' 1durations/short/hours - 35,50\u00a0€'],
    [
      { stocks: { a: { quantity: 2 }, b: {}, c: { quantity: 3 } }, prices: { onQuotation: true } },
      ' price/label/onQuotation - price/label/inStock',
    ],
  ])('describes %o', (service, text) => {
    // The translator returns the key, so the stock of 2 + 0 + 3 = 5 does not show as a number and
    // merely decides that its piece is there. A price of 3550 cents reads 35,50.
    expect(serviceDetails(service, (key) => key)).toBe(text);
  });
});

it('opens and closes a small select in place', () => {
  const onSelect = vi.fn();
  const languages = List([
    { id: 'fr', name: 'Français' },
    { id: 'de', name: 'Deutsch' },
  ]);
  // Neither a store nor `DropdownWrapper` is there, so the list must do without both.
  render(<SimpleSelect items={languages} localizedPlaceholder="Language" onSelect={onSelect} />);
  press('Language');
  press('Deutsch', 'radio');
  expect(onSelect.mock.calls).toEqual([['de']]);
  expect(screen.queryByRole('radio')).toBeNull();
});
