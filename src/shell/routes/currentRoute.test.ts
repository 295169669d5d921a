/*
 * Tests how an entry is found by its place, by its value, and again after its menu was rebuilt.
 * One small tree serves throughout, with the awkward cases built in: a shared value, a missing
 * value, and a section and an entry with one title.
 */
import { expect, it, vi } from 'vitest';
import { ROUTES } from '../../core/routeNames';
import { type CurrentRoute, keptRoute, routeAt, routeOf } from './currentRoute';
import { type RouteEntry, route } from './routeEntry';

/** Headers of periods, by names that no menu has. */
const [Periods, Own] = ['Periods', 'Own'] as never[];
/**
 * Not part of the tree, so a kept entry has them only if `keptRoute` carries them over.
 */
const props = { stripeData: { url: 'https://salon.example' } };

/**
 * Without a value, the title alone identifies the entry.
 */
const gallery: RouteEntry = { localizedTitle: 'gallery', children: [{ localizedTitle: 'gallery' }] };
const sales = route(ROUTES.SALES, 'sales', { children: [route(ROUTES.SALES_QUEUE, 'queue')] });
/**
 * The first and last child share a value; a search by value alone would take 'overview' for
 * 'cash'.
 */
const accounting = route(ROUTES.ACCOUNTING_GLOBAL, 'accounting', {
  manager: Periods,
  children: [
    route(ROUTES.ACCOUNTING_MENU, 'overview', { tabId: 0 }),
    route(ROUTES.ACCOUNTING_TVA, 'vat', { manager: Own }),
    route(ROUTES.ACCOUNTING_MENU, 'cash', { tabId: 8 }),
  ],
});
/**
 * Places used below: sales 0, accounting 1, gallery 2.
 */
const tree = [sales, accounting, gallery];

it('an entry has the header of its section, or its own', () => {
  expect(routeAt(tree, 1, 0)).toMatchObject({ setIndex: 1, childIndex: 0, value: 'accounting-menu', manager: Periods });
  expect(routeAt(tree, 1, 1)?.manager).toBe(Own);
  // Section 0 has one child; a place outside the tree gives undefined and does not throw.
  expect(routeAt(tree, 0, 5)).toBeUndefined();
});

it('is found by its value; an unknown value leads to the first entry, with warnings', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(routeOf(tree, 'account-vat')).toMatchObject({ setIndex: 1, childIndex: 1 });
  expect(routeOf(tree)).toMatchObject({ setIndex: 0, childIndex: 0 });
  expect(routeOf([], 'account-vat')).toBeUndefined();
  // Stands before the unknown value on purpose: neither a missing value nor an empty tree may
  // warn.
  expect(warn).not.toHaveBeenCalled();
  expect(routeOf(tree, 'online-payment-prestation')).toMatchObject({ setIndex: 0, childIndex: 0 });
  // One warning for the section, one for the entry inside the section it fell back to.
  expect(warn).toHaveBeenCalledTimes(2);
});

const shown = (setIndex: number, childIndex: number): CurrentRoute | undefined => {
  const current = routeAt(tree, setIndex, childIndex);
  return current && { ...current, props };
};
/**
 * `toSpliced` copies, so `accounting` keeps its three children while 'cash' moves from 1/2 to 1/1
 * here.
 */
const withoutVat = { ...accounting, children: accounting.children?.toSpliced(1, 1) };

// Each row gives the entry shown before, the rebuilt menu and what must be shown then. When VAT at
// 1/1 is gone, 'cash' has that place and is taken; when the gallery at 2/0 is gone, nothing stands
// there and the entry at 0/0 is taken.
it.each<[string, CurrentRoute | undefined, RouteEntry[], object]>([
  ['stays where it is', shown(1, 2), tree, { setIndex: 1, childIndex: 2, tabId: 8, props }],
  ['moves with its section', shown(1, 2), [accounting, gallery], { setIndex: 0, childIndex: 2, tabId: 8 }],
  ['moves when the entry before it goes', shown(1, 2), [sales, withoutVat], { setIndex: 1, childIndex: 1, tabId: 8 }],
  ['without a value moves too', shown(2, 0), [sales, gallery], { setIndex: 1, localizedTitle: 'gallery' }],
  ['gives way to what has its place', shown(1, 1), [sales, withoutVat], { childIndex: 1, localizedTitle: 'cash' }],
  ['gives way to the first one when its section is gone', shown(2, 0), [sales], { setIndex: 0, value: 'sales-queue' }],
])('the entry of a menu that is built again %s', (_, current, rebuilt, expected) => {
  expect(keptRoute(rebuilt, current)).toMatchObject(expected);
});
