/*
 * Shows the admin index list with a flat tree of programs and with a two-level tree of sets and
 * products. The list receives a tree and the components that draw its rows, and it hands each
 * component the data and id of its entry. Those components are declared once at module level, so
 * they cannot close over a story's tools; each story therefore passes its action function down
 * through the Actions context. Handler names carry the row's id, which tells apart the presses of
 * different rows.
 */
import { OrderedMap } from 'immutable';
import { createContext, useContext } from 'react';
import { AdminIndexItem } from '../../components/adminIndex/AdminIndexItem';
import {
  AdminIndexItemsList,
  type AdminItemProps,
  type AdminItemsSetProps,
} from '../../components/adminIndex/AdminIndexItemsList';
import { AdminIndexItemsSet } from '../../components/adminIndex/AdminIndexItemsSet';
import { PaddedScrollFrame } from '../frames';
import type { Story, StoryGroup, StoryTools } from '../story';

interface Program {
  readonly name: string;
  readonly color?: string;
  readonly sort: number;
}

/**
 * A leaf of the nested tree. A missing deletedAt means that the product is not deleted.
 */
interface Product extends Program {
  readonly price: number;
  readonly vatRate: number;
  readonly clickAndCollect: boolean;
  readonly createdAt: number;
  readonly eanCode?: string;
  readonly stocks: OrderedMap<string, { readonly createdAt: number; readonly quantity: number }>;
  readonly deletedAt?: number;
}

/**
 * A parent of the nested tree; its own deletedAt is independent of those of its children.
 */
interface ProductSet extends Program {
  readonly deletedAt?: number;
  readonly children: OrderedMap<string, Product>;
}

const programs = OrderedMap<string, Program>([
  ['-Mk2hVq7sXw0aYbLzR1c', { name: 'Dix visites', color: '#4299E1', sort: 1 }],
  ['-Mk2hWd3tPq9bZcMxS2d', { name: 'Cliente fidèle', color: '#ED64A6', sort: 2 }],
]);

/**
 * Date.UTC counts months from zero, so month 9 is October.
 */
const DAY = Date.UTC(2021, 9, 26);

/**
 * Spreads own last, so that it wins over the defaults: product('Shampooing sec', 3, { deletedAt:
 * DAY }) keeps the price of 1990 and gains a deletion time.
 */
const product = (name: string, sort: number, own: Partial<Product> = {}): Product => ({
  name,
  sort,
  price: 1990,
  vatRate: 0.2,
  clickAndCollect: true,
  createdAt: DAY,
  stocks: OrderedMap([['-Mk3aBc4dEf5gHi6jKl7', { createdAt: DAY, quantity: 12 }]]),
  ...own,
});

/**
 * Kept apart from the sets because two of them use it, once as it is and once without deletion
 * times.
 */
const care = OrderedMap([
  ['-Mk3b7RtYuIoPaSdFgHj', product('Huile sèche', 17, { deletedAt: DAY, color: '#DD6B20' })],
  ['-Mk3b8KlZxCvBnMqWeRt', product('Baume à lèvres', 20, { color: '#DD6B20', eanCode: '3012345678900' })],
]);

/**
 * Entry order and sort differ on purpose of comparison: Shampooings comes first with sort 1, Soins
 * second with sort 0, and the first set's children have 10, 3 and 5. The last set maps care
 * without deletedAt, so Huile sèche is deleted under Soins but not under Soins du corps. The same
 * product keys thus occur in two sets, and only the set tells them apart.
 */
const sets = OrderedMap<string, ProductSet>([
  [
    '-Mk3a0QwErTyUiOpAsDf',
    {
      name: 'Shampooings',
      sort: 1,
      deletedAt: DAY,
      children: OrderedMap([
        ['-Mk3a1GhJkLzXcVbNmQw', product('Shampooing doux', 10)],
        ['-Mk3a2ErTyUiOpAsDfGh', product('Shampooing sec', 3, { deletedAt: DAY })],
        ['-Mk3a3JkLzXcVbNmQwEr', product('Shampooing couleur', 5)],
      ]),
    },
  ],
  ['-Mk3a4TyUiOpAsDfGhJk', { name: 'Soins', sort: 0, color: '#DD6B20', children: care }],
  [
    '-Mk3a5LzXcVbNmQwErTy',
    {
      name: 'Soins du corps',
      sort: 3,
      color: '#38B2AC',
      children: care.map(({ deletedAt, ...kept }) => kept),
    },
  ],
]);

/** Row components stay the same when a story is drawn again, so that rows keep their state. */
const Actions = createContext<StoryTools['action']>(() => () => undefined);

const ProgramItem = ({ data, id }: AdminItemProps<Program>) => {
  // Outside an Actions provider the context default returns handlers that do nothing, so a row can
  // still be drawn.
  const action = useContext(Actions);
  return (
    <AdminIndexItem
      title={data.name}
      color={data.color}
      isRootTreeStyle
      onEdit={action(`onEdit | id: ${id}`)}
      onDelete={action(`onDelete | id: ${id}`)}
    />
  );
};

/**
 * Turns the optional deletion time into the flag that the row expects; undefined gives false.
 */
const ProductItem = ({ data, id }: AdminItemProps<Product>) => {
  const action = useContext(Actions);
  return (
    <AdminIndexItem
      title={data.name}
      color={data.color}
      isDeleted={Boolean(data.deletedAt)}
      onEdit={action(`onEdit | id: ${id}`)}
      onDelete={action(`onDelete | id: ${id}`)}
      onRestore={action(`onRestore | id: ${id}`)}
    />
  );
};

/**
 * The collapsed state belongs to the list: it arrives as a prop and the toggle is passed straight
 * back, so this component keeps none of its own.
 */
const ProductsSet = ({ data, id, isCollapsed, onToggleCollapsed }: AdminItemsSetProps<ProductSet>) => {
  const action = useContext(Actions);
  return (
    <AdminIndexItemsSet
      title={data.name}
      isCollapsable
      isCollapsed={isCollapsed}
      onToggleCollapsed={onToggleCollapsed}
      isDeleted={Boolean(data.deletedAt)}
      onAdd={action(`onAdd | id: ${id}`)}
      onDelete={action(`onDelete | id: ${id}`)}
      onDuplicate={action(`onDuplicate | id: ${id}`)}
      onEdit={action(`onEdit | id: ${id}`)}
      onSort={action(`onSort | id: ${id}`)}
    />
  );
};

/**
 * Builds a story on the shared sets; isDisplayingDeleted is only the knob's starting value, so
 * either nested story can be switched to the other view.
 */
const nested = (name: string, isDisplayingDeleted: boolean): Story => ({
  name,
  render: ({ knobs, action }) => (
    <Actions value={action}>
      <AdminIndexItemsList
        tree={sets}
        isDisplayingDeleted={knobs.boolean('isDisplayingDeleted', isDisplayingDeleted)}
        itemComponent={ProductItem}
        itemsSetComponent={ProductsSet}
      />
    </Actions>
  ),
});

export default {
  title: 'AdminIndexItemsList',
  frames: [PaddedScrollFrame],
  stories: [
    {
      name: 'Default',
      // The programs have no children, so no component for sets is given.
      render: ({ knobs, action }) => (
        <Actions value={action}>
          <AdminIndexItemsList
            tree={programs}
            isDisplayingDeleted={knobs.boolean('isDisplayingDeleted', false)}
            itemComponent={ProgramItem}
          />
        </Actions>
      ),
    },
    nested('Nested', false),
    nested('Display Deleted', true),
  ],
} satisfies StoryGroup;
