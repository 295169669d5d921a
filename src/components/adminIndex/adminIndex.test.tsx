// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { OrderedMap } from 'immutable';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { DOUBLE_TAP } from '../buttons/Confirmation';
import { AdminIndexHeader } from './AdminIndexHeader';
import { AdminIndexItem } from './AdminIndexItem';
import { AdminIndexItemsList, type AdminItemProps, type AdminItemsSetProps } from './AdminIndexItemsList';
import { AdminIndexItemsSet } from './AdminIndexItemsSet';

afterEach(cleanup);

interface Product {
  readonly name: string;
  readonly sort?: number;
  readonly deletedAt?: number;
}
interface ProductSet extends Product {
  readonly children?: OrderedMap<string, Product | ProductSet>;
}

const tree = OrderedMap<string, Product | ProductSet>([
  [
    'late',
    {
      name: 'Late',
      sort: 5,
      children: OrderedMap<string, Product | ProductSet>([
        ['gone', { name: 'Gone', sort: 1, deletedAt: 1 }],
        ['second', { name: 'Second', sort: 3 }],
        ['first', { name: 'First', sort: 2 }],
        ['inner', { name: 'Inner', sort: 4, children: OrderedMap([['deep', { name: 'Deep' }]]) }],
      ]),
    },
  ],
  ['bare', { name: 'Bare', sort: 1 }],
  ['deleted', { name: 'Deleted', sort: 0, deletedAt: 1, children: OrderedMap([['lost', { name: 'Lost' }]]) }],
]);

const Item = ({ data, parentsIds }: AdminItemProps<Product>) => (
  <AdminIndexItem title={[...parentsIds, `${data.name} ${data.index}`].join(' ')} />
);
const Set = ({ data, isCollapsed, onToggleCollapsed }: AdminItemsSetProps<ProductSet>) => (
  <AdminIndexItemsSet title={data.name} isCollapsable {...{ isCollapsed, onToggleCollapsed }} />
);

describe('AdminIndexItemsList', () => {
  const draw = (props: { isDisplayingDeleted?: boolean; assumeHasChildren?: boolean } = {}) =>
    render(<AdminIndexItemsList tree={tree} itemComponent={Item} itemsSetComponent={Set} {...props} />);
  const titles = () => screen.getAllByTestId(/-title-container$/).map(({ textContent }) => textContent);

  it('lists siblings in their order, each with its place among those shown, and hides what is deleted', () => {
    draw();
    expect(titles()).toEqual(['Bare 1', 'Late', 'late First 1', 'late Second 0', 'Inner', 'late inner Deep 0']);
  });

  it('shows deleted records with their members on demand', () => {
    draw({ isDisplayingDeleted: true });
    expect(titles().slice(0, 5)).toEqual(['Deleted', 'deleted Lost 0', 'Bare 1', 'Late', 'late Gone 0']);
  });

  it('takes every record of the first level for a set when told so', () => {
    draw({ assumeHasChildren: true });
    expect(titles().slice(0, 3)).toEqual(['Bare', 'Late', 'late First 1']);
  });

  it('collapses a set, and opens it again with all sets inside', () => {
    draw();
    const toggle = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
    toggle('Inner');
    expect(titles()).not.toContain('late inner Deep 0');
    toggle('Late');
    expect(titles()).toEqual(['Bare 1', 'Late']);
    toggle('Late');
    expect(titles()).toContain('late inner Deep 0');
  });
});

describe('rows', () => {
  it.each([
    ['item', AdminIndexItem],
    ['set', AdminIndexItemsSet],
  ])('deletes the record of an %s on the second press, also when it comes back', (_, Row) => {
    const onDelete = vi.fn();
    const { rerender } = render(<Row title="Cream" onDelete={onDelete} />);
    fireEvent.click(screen.getByText('actions/delete'));
    expect(onDelete).not.toHaveBeenCalled();
    vi.spyOn(performance, 'now').mockReturnValue(performance.now() + DOUBLE_TAP);
    fireEvent.click(screen.getByText('actions/confirmDelete'));
    expect(onDelete).toHaveBeenCalledOnce();
    rerender(<Row title="Cream" onDelete={onDelete} isDeleted />);
    rerender(<Row title="Cream" onDelete={onDelete} />);
    expect(screen.getByText('actions/delete')).toBeTruthy();
    vi.restoreAllMocks();
  });

  it('edits an item by a press anywhere, unless it is deleted', () => {
    const onEdit = vi.fn();
    const actions = { title: 'Cream', onEdit, onDelete: vi.fn(), onRestore: vi.fn() };
    const { rerender } = render(<AdminIndexItem {...actions} hideEditLabel />);
    expect(screen.queryByText('actions/edit')).toBeNull();
    fireEvent.click(screen.getByText('Cream'));
    rerender(<AdminIndexItem {...actions} isDeleted />);
    fireEvent.click(screen.getByText('Cream'));
    expect(onEdit).toHaveBeenCalledOnce();
    expect(screen.getAllByText(/^actions/).map(({ textContent }) => textContent)).toEqual(['actions/restore']);
  });

  it('keeps the edit link of a deleted set', () => {
    const actions = { onEdit: vi.fn(), onDelete: vi.fn(), onRestore: vi.fn(), onSort: vi.fn() };
    render(<AdminIndexItemsSet title="Creams" isDeleted {...actions} />);
    const links = screen.getAllByText(/^actions/).map(({ textContent }) => textContent);
    expect(links).toEqual(['actions/sort', 'actions/edit', 'actions/restore']);
  });
});

it('shows the controls of a header whose callbacks are given, with their usual labels in place of empty ones', () => {
  const nothing = vi.fn();
  render(<AdminIndexHeader onSortPress={nothing} sortLabel="" onToggleShowDeleted={nothing} isDisplayingDeleted />);
  const labels = screen.getAllByRole('button').map(({ textContent }) => textContent);
  expect(labels).toEqual(['actions/sort', 'actions/hideDeleted']);
  expect(screen.queryByRole('searchbox')).toBeNull();
});
