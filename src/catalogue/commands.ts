import type { Keyed } from '../core/business/records';
import { compareTexts } from '../helpers/ordering';
import { below } from '../helpers/records';

/**
 * What people do with the entries of a catalogue: each command gives all that it changes, by paths below the collection,
 * to be written at once. An entry is known by its place there.
 */

interface Entry {
  readonly sort?: number | null;
  readonly deletedAt?: number | null;
  readonly color?: string | null;
}

interface EntrySet extends Entry {
  readonly children?: Keyed<Entry>;
}

export type Values = Readonly<Record<string, unknown>>;

export const placeIn = (setId: string, entryId: string): string => `${setId}/children/${entryId}`;

/** The set that holds an entry now: another tablet may have moved it since a form was opened. */
export const setHolding = (sets: Keyed<EntrySet>, entryId: string): string | undefined =>
  Object.keys(sets).find((setId) => sets[setId]?.children?.[entryId]);

/** The next free position; deleted entries keep theirs. */
export const nextSort = (entries: Keyed<Entry> | undefined): number =>
  1 + Math.max(0, ...Object.values(entries ?? {}).map(({ sort }) => sort ?? 0));

export const changeEntry = (place: string, fields: object): Values => below(place, { ...fields });

export const sortEntries = (places: readonly string[]): Values =>
  Object.fromEntries(places.map((place, index) => [`${place}/sort`, index + 1]));

export const deleteEntry = (place: string, at: number): Values => ({ [`${place}/deletedAt`]: at });
export const restoreEntry = (place: string): Values => ({ [`${place}/deletedAt`]: null });

/** The entries of a set are deleted with it and come back with it: they bear the same time. */
export const deleteSet = (
  setId: string,
  { children = {} }: EntrySet,
  at: number,
  isDeletedToo: (entryId: string, entry: Entry) => boolean = () => true,
): Values =>
  Object.assign(
    deleteEntry(setId, at),
    ...Object.entries(children)
      .filter(([entryId, entry]) => isDeletedToo(entryId, entry))
      .map(([entryId]) => deleteEntry(placeIn(setId, entryId), at)),
  );

export const restoreSet = (setId: string, { deletedAt, children = {} }: EntrySet): Values =>
  Object.assign(
    restoreEntry(setId),
    ...Object.entries(children)
      .filter(([, entry]) => deletedAt && entry.deletedAt === deletedAt)
      .map(([entryId]) => restoreEntry(placeIn(setId, entryId))),
  );

/** What had the colour of the set takes its new one. Without one, the set had the colour that all its entries share. */
export function recolourSet(setId: string, { color, children = {} }: EntrySet, newColor: string | null): Values {
  const colors = new Set(Object.values(children).map((entry) => entry.color));
  const [shared] = colors.size === 1 ? colors : [];
  const former = color || shared;
  return Object.assign(
    { [`${setId}/color`]: newColor },
    ...Object.entries(children)
      .filter(([, entry]) => newColor && former && entry.color === former)
      .map(([entryId]) => ({ [`${placeIn(setId, entryId)}/color`]: newColor })),
  );
}

interface Move {
  readonly entryId: string;
  readonly from: string;
  readonly to: string;
  /** The sets as stored. */
  readonly sets: Keyed<EntrySet>;
  readonly changes?: object;
}

/**
 * The record goes on as it is stored, at the end of the other set, and the set that it leaves closes the gap. By the time
 * that this arrives others may have changed the record: `movedWith` names the fields that were meant.
 */
export function moveEntry({ entryId, from, to, sets, changes = {} }: Move): Values {
  const { [entryId]: moved, ...others } = sets[from]?.children ?? {};
  const left = Object.entries(others).sort(
    ([id, entry], [otherId, other]) => (entry.sort ?? Infinity) - (other.sort ?? Infinity) || compareTexts(id, otherId),
  );
  return {
    [placeIn(to, entryId)]: {
      ...moved,
      ...changes,
      sort: nextSort(sets[to]?.children),
      movedWith: Object.keys(changes).join(','),
    },
    [placeIn(from, entryId)]: null,
    ...sortEntries(left.map(([id]) => placeIn(from, id))),
  };
}
