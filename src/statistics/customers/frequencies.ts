import type { Tree } from '../../core/business/records';
import { visitsPerYear } from '../../customers/visits';
import { sumOf } from '../../helpers/sums';

const GENDERS = ['male', 'female', 'child', 'other'] as const;
type Gender = (typeof GENDERS)[number];

/** Weeks between two visits. Missing or 0 where nobody came twice. */
export type Intervals = Readonly<Partial<Record<Gender, number>>>;

export interface FrequencyRow {
  readonly label: string;
  /** Visits a year: of everybody, of men, women, children and others. */
  readonly values: readonly number[];
}

interface Group {
  readonly total: FrequencyRow['values'];
  readonly rows: readonly FrequencyRow[];
}

/** Of those that there are: nobody's visits would shorten the interval of everybody. */
function mean(values: readonly (number | undefined)[]): number {
  const present = values.flatMap((value) => value || []);
  return sumOf(present) / (present.length || 1);
}

const ofEverybody = (values: Intervals): number => mean(GENDERS.map((gender) => values[gender]));
const meanByGender = (all: readonly Intervals[]): Intervals =>
  Object.fromEntries(GENDERS.map((gender) => [gender, mean(all.map((values) => values[gender]))]));

const perYear = (total: number, values: Intervals): readonly number[] =>
  [total, ...GENDERS.map((gender) => values[gender] ?? 0)].map(visitsPerYear);

const groupOf = (rows: readonly { readonly label: string; readonly values: Intervals }[]): Group => {
  const all = rows.map(({ values }) => values);
  return {
    total: perYear(mean(all.map(ofEverybody)), meanByGender(all)),
    rows: rows.map(({ label, values }) => ({ label, values: perYear(ofEverybody(values), values) })),
  };
};

type Found = Readonly<Record<string, Intervals>>;

/** How often the services are asked for, each by itself. */
export const servicesGroup = (found: Found, nameOf: (serviceId: string) => string): Group =>
  groupOf(Object.entries(found).map(([id, values]) => ({ label: nameOf(id), values })));

/** The same by the sets of services. Services that have left the catalogue belong to none. */
export function categoriesGroup(found: Found, tree: Tree<object>): Group {
  const sets = new Map<string, Intervals[]>();
  for (const [serviceId, values] of Object.entries(found)) {
    const setId = tree.findKey(({ children }) => children.has(serviceId));
    if (setId) sets.set(setId, [...(sets.get(setId) ?? []), values]);
  }
  return groupOf([...sets].map(([setId, all]) => ({ label: tree.get(setId)?.name ?? '', values: meanByGender(all) })));
}
