import { getCalendarsShardIndex } from '../../src/data/shards';
import { calendarsIn } from '../database/calendars';
import type { Database, Value } from '../database/database';
import { defaultDatabase, veventsDatabases } from '../database/names';
import { isRecord, Refusal } from '../http/exchange';
import { databaseOfSalon, type Fields, fieldsIn } from '../salons';

/** One record of a step: each of its calendars has its own. */
interface Copy {
  readonly name: string;
  readonly path: string;
  readonly step: Fields;
}

const listed = (value: unknown): ReadonlySet<string> =>
  new Set(typeof value === 'string' ? value.split(',') : Object.values(value ?? {}).map(String));

const MOST_STEPS = 500;

/** The steps of a visit with their calendars. To go through any number of them would keep everybody waiting. */
export function stepsOf(visit: unknown): [stepId: string, calendars: unknown][] {
  const steps = Object.entries(isRecord(visit) ? visit : {});
  if (steps.length > MOST_STEPS) throw new Refusal(400, 'No visit has so many steps.');
  return steps;
}

/** The copies of a visit's steps that lie on calendars of this salon, whatever a request says. */
export function copiesOf(database: Database, businessId: string, visit: unknown): Copy[] {
  const own = new Set(
    calendarsIn(database.read(databaseOfSalon(database, businessId), `businesses/${businessId}/calendars`)),
  );
  return stepsOf(visit).flatMap(([stepId, calendars]) =>
    [...listed(calendars)].flatMap((calendarId): Copy[] => {
      if (!own.has(calendarId)) return [];
      const path = `calendar_vevents/${calendarId}/${stepId}`;
      const name = veventsDatabases[getCalendarsShardIndex(path) - 1] ?? defaultDatabase;
      const step = database.read(name, path);
      return step === null ? [] : [{ name, path, step: fieldsIn(step) }];
    }),
  );
}

/** Changes fields of every copy of a visit, and marks them as changed. */
export async function changeVisit(
  database: Database,
  copies: readonly Copy[],
  change: (step: Fields) => Record<string, Value>,
) {
  const uat = { '.sv': 'timestamp' };
  await Promise.all(copies.map(({ name, path, step }) => database.update(name, path, { ...change(step), uat })));
}
