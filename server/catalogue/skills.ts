import {
  type CalendarType,
  calendarsFromFormula,
  formulaFromCalendars,
  quantitiesFromFormula,
} from '../../src/catalogue/services/formulas';
import type { Formula } from '../../src/core/business/records';
import { editedList } from '../../src/helpers/lists';
import type { Database } from '../database/database';
import { defaultDatabase } from '../database/names';
import type { Writes } from '../database/tree';
import { isBranch } from '../database/values';
import { fieldsIn, textIn } from '../salons';

function calendarTypes(database: Database, businessId: string): Map<string, CalendarType> {
  const sets = Object.values(fieldsIn(database.read(defaultDatabase, `businesses/${businessId}/calendars`)));
  return new Map(
    sets.flatMap((set) => {
      const type = textIn(set, 'system') === 'resources' ? 'resources' : 'people';
      return Object.keys(fieldsIn(fieldsIn(set)['children'])).map((id): [string, CalendarType] => [id, type]);
    }),
  );
}

const formulaIn = (value: unknown): Formula | null =>
  typeof value === 'string' || isBranch(value) ? (value as Formula) : null;

interface Versions {
  /** As the tablet knew it. */
  readonly loaded: Formula | null;
  readonly wanted: Formula | null;
  /** As it is stored now. */
  readonly present: Formula | null;
}

/** Whoever was added or taken away on a tablet, on top of what others have changed meanwhile. */
function editedFormula(types: Map<string, CalendarType>, { loaded, wanted, present }: Versions): Formula | null {
  const calendars = editedList({
    loaded: calendarsFromFormula(loaded),
    wanted: calendarsFromFormula(wanted),
    present: calendarsFromFormula(present),
  });
  const [before, after, now] = [loaded, wanted, present].map((formula) => quantitiesFromFormula(formula, types));
  const needed = (type: CalendarType) => ((before?.[type] || 1) === (after?.[type] || 1) ? now?.[type] : after?.[type]);
  return formulaFromCalendars(types, calendars, { people: needed('people'), resources: needed('resources') });
}

/** Beside who does a service, tablets write who did it before their change: nobody comes back by what they didn't know. */
export function withSkillsJoined(database: Database, name: string, writes: Writes): Writes {
  const known = new Map(
    writes.flatMap(([place, value]) =>
      place.at(-1) === 'formulaWas' ? [[place.slice(0, -1).join('/'), formulaIn(value)]] : [],
    ),
  );
  if (name !== defaultDatabase || known.size === 0) return writes;
  return writes.flatMap(([place, value]): Writes => {
    const service = place.slice(0, -1).join('/');
    const loaded = known.get(service);
    if (place.at(-1) === 'formulaWas') return [];
    // A service that has moved to another set meanwhile is followed there.
    const isThere = database.read(name, `${service}/name`) !== null;
    if (place.at(-1) !== 'formula' || loaded === undefined || !isThere) return [[place, value]];
    const present = formulaIn(database.read(name, place.join('/')));
    const types = calendarTypes(database, place[1] ?? '');
    return [[place, editedFormula(types, { loaded, wanted: formulaIn(value), present })]];
  });
}
