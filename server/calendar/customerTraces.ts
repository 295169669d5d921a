import { copyValues } from '../../src/calendar/customerLinks';
import { idsOf } from '../../src/calendar/records';
import { toLongNames } from '../../src/data/veventNames';
import { below } from '../../src/helpers/records';
import type { Database } from '../database/database';
import { databaseOfSalon, type Fields, textIn } from '../salons';

interface Traced {
  readonly businessId: string;
  readonly customerId: string;
  readonly stepId: string;
  /** A step as it stands now; undefined when it was deleted. */
  stepNow(id: string): Fields | undefined;
}

type Values = Readonly<Record<string, unknown>>;

/** No visit has more steps, whatever a record says. */
const MOST_STEPS = 100;

export const stepsIn = (sequence: string): readonly string[] => idsOf(sequence).slice(0, MOST_STEPS);

/** The customer's own copies of the visit: one while the visit is theirs, under the ids of its steps. */
function copyChanges(database: Database, name: string, { businessId, customerId, stepNow, stepId }: Traced): Values {
  const path = `user_vevents/${customerId}`;
  const sequence = textIn(stepNow(stepId), 'sq');
  const steps = stepsIn(sequence).map(stepNow);
  const isTheirs = steps.length > 0 && steps.every((step) => textIn(step?.['cu'], 'id') === customerId);
  const salonOf = (ids: string) => database.read(name, `${path}/${ids}/businessId`);
  const former = database
    .keys(name, path)
    .filter((ids) => idsOf(ids).includes(stepId) && !(isTheirs && ids === sequence))
    .filter((ids) => salonOf(ids) === businessId);
  const changes = Object.fromEntries(former.map((ids) => [`${path}/${ids}`, null]));
  const start = textIn(steps[0], 's');
  if (!isTheirs || database.read(name, `${path}/${sequence}/start`) === start) return changes;
  // Visits and customers of two salons can have the same ids.
  if ((salonOf(sequence) ?? businessId) !== businessId) return changes;
  const linked = steps.map((step = {}, index) => ({
    id: idsOf(sequence)[index] ?? '',
    record: { ...toLongNames(step), calendars: textIn(step, 'ca'), duration: Number(step['d'] ?? 0) },
  }));
  return {
    ...changes,
    ...below('user_vevents', copyValues({ businessId, customerId }, linked, { start, rrule: null })),
  };
}

/** What is to be changed of all that a step has left with a customer: the link in the file, and the own copy. */
export function traceChanges(database: Database, traced: Traced): Values {
  const { businessId, customerId, stepId, stepNow } = traced;
  const name = databaseOfSalon(database, businessId);
  const file = `business_customers/${businessId}/${customerId}`;
  if (!customerId || database.read(name, `${file}/name`) === null) return {};
  const step = stepNow(stepId);
  const link = step && textIn(step['cu'], 'id') === customerId ? textIn(step, 'ca') : null;
  const isLinked = database.read(name, `${file}/vevents/${stepId}`) === link;
  return { ...(!isLinked && { [`${file}/vevents/${stepId}`]: link }), ...copyChanges(database, name, traced) };
}
