import { createSelector } from '@reduxjs/toolkit';
import { Map, OrderedMap } from 'immutable';
import { type ActionCreator, action } from '../core/store/action';
import { reducer } from '../core/store/reducer';
import type { State } from '../core/store/state';
import { keptMap } from '../helpers/keptMap';
import { bySortThenName } from '../helpers/ordering';

type Keyed<Entry> = Readonly<Record<string, Entry>>;

interface Definition {
  readonly name?: string | null;
  readonly sort?: number | null;
  readonly deletedAt?: number | null;
}

/** The slice of a collection that arrives whole. */
export const wholeCollection = <Entry extends object, Payload>(
  haveChanged: ActionCreator<never, Payload>,
  read: (payload: Payload) => Keyed<Entry> | null | undefined,
) =>
  reducer<Map<string, Entry>>(Map(), (slice) =>
    slice.on(haveChanged, (state, payload) => keptMap(state, read(payload))),
  );

/** What is read of the definitions that a salon makes, deletes and sorts: discounts, loyalty programs, vouchers, packages. */
export function definitionSelectors<Entry extends Definition>(select: (state: State) => Map<string, Entry>) {
  const all = createSelector([select], (entries) => OrderedMap(entries).sort(bySortThenName));
  const kept = createSelector([all], (entries) => entries.filter(({ deletedAt }) => !deletedAt));
  return {
    all,
    kept,
    hasDeleted: (state: State): boolean => kept(state).size < all(state).size,
    isUsed: (state: State): boolean => kept(state).size > 0,
    one: (state: State, id: string | null | undefined): Entry | undefined => select(state).get(id ?? ''),
  };
}

/** What people do with definitions; the fields stand under a name of their own for each collection. */
export const sortsDefinitions = (type: string) => action<{ sort: readonly string[] }>(type);
