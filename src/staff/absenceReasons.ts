import { OrderedMap } from 'immutable';

/** A reason, or a category of them when it names no category. */
export interface AbsenceEntry {
  /** Key of its text. */
  readonly text: string;
  readonly category_id?: string;
  readonly index?: number;
  readonly is_no_work?: boolean;
  readonly tag_bg_color?: string;
  readonly tag_text_color?: string;
  readonly border_color?: string;
  readonly pattern_color?: string;
  readonly text_color?: string;
}

type Entries = OrderedMap<string, AbsenceEntry>;

/** The entries of a country, in their order: their keys begin with its code. */
export const reasonsOfCountry = (entries: Readonly<Record<string, AbsenceEntry>>, countryCode: string): Entries =>
  OrderedMap(Object.entries(entries))
    .filter((_, key) => key.startsWith(`${countryCode}_`))
    .sortBy(({ index = 0 }) => index);

export const onlyReasons = (entries: Entries): Entries => entries.filter(({ category_id }) => Boolean(category_id));
export const onlyCategories = (entries: Entries): Entries => entries.filter(({ category_id }) => !category_id);

export interface AbsenceCategory extends AbsenceEntry {
  readonly children: Entries;
}

export const absenceTree = (entries: Entries): OrderedMap<string, AbsenceCategory> =>
  onlyCategories(entries).map((category, id) => ({
    ...category,
    children: entries.filter(({ category_id }) => category_id === id),
  }));
