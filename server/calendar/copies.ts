import { idsOf, isRemovedFrom } from '../../src/calendar/records';
import { turn } from '../customers/digest';
import { keptIds } from '../customers/mergedCustomers';
import { calendarsIn, ownerOf } from '../database/calendars';
import type { Database } from '../database/database';
import { placeOfVisits, serverDatabase } from '../database/names';
import type { Writes } from '../database/tree';
import { isBranch } from '../database/values';
import { databaseOfSalon, type Fields, fieldsIn, textIn } from '../salons';
import { stepsIn, traceChanges } from './customerTraces';

/** What a tablet writes together lies in several databases, and may arrive there one after the other. */
const PAUSE = 2000;

/** The steps that were written and are not compared yet, by salon, with the customers in whose lists they may stand. */
const notesPath = 'written_steps';
const nobody = 'nobody';

/** The record of a step under one of its calendars. */
interface Copy {
  readonly calendarId: string;
  readonly step: Fields;
}

const latest = (copies: readonly Copy[]): Fields | undefined =>
  copies.map(({ step }) => step).toSorted((one, other) => Number(other['uat'] ?? 0) - Number(one['uat'] ?? 0))[0];

const isTakenOff = ({ calendarId, step }: Copy): boolean =>
  isRemovedFrom({ removedFrom: textIn(step, 'rf') }, calendarId);
const isShown = (copy: Copy): boolean => !copy.step['dat'] && !isTakenOff(copy);
const isDeleted = (copy: Copy): boolean => Boolean(copy.step['dat']) && !isTakenOff(copy);

/** The copies as they should be, when they differ about where the step stands, whether it still does, or whether it is paid. */
function joined(copies: readonly Copy[], own: ReadonlySet<string>): Copy[] {
  // Where the step was taken off, its copy tells nothing of what came later.
  const standing = copies.filter((copy) => !isTakenOff(copy));
  const last = latest(standing);
  if (!last) return [];
  const calendars = idsOf(textIn(last, 'ca')).filter((id) => own.has(id));
  const cancelled = copies.map((copy) => copy.step['cr']);
  const receipts = [last, ...copies.map((copy) => copy.step)].map((each) => each['r']);
  // A tablet without a network cashes a step where it knew it.
  const receipt = receipts.find((each) => each && !cancelled.includes(textIn(each, 'id'))) ?? null;
  const hasReceipt = ({ step }: Copy) => textIn(step['r'], 'id') === textIn(receipt, 'id');
  const isSame = (copy: Copy) =>
    Boolean(copy.step['dat']) === Boolean(last['dat']) &&
    calendars.includes(copy.calendarId) &&
    copy.step['ca'] === last['ca'] &&
    hasReceipt(copy);
  // Of each copy the last cancellation is known: an older receipt that stays on one would count after the next.
  const isSettled = copies.every((copy) => !copy.step['r'] || hasReceipt(copy));
  if (isSettled && standing.length === calendars.length && standing.every(isSame)) return [];

  const former = copies.map(({ calendarId }) => calendarId).filter((id) => !calendars.includes(id));
  const step = {
    ...last,
    r: receipt,
    cr: latest(copies.filter((copy) => copy.step['cr']))?.['cr'] ?? null,
    rf: former.join(','),
    // Tablets take the place from what they hear last: all copies change.
    uat: Number(last['uat'] ?? 0) + 1,
  };
  return [...calendars, ...former].map((calendarId) => ({ calendarId, step }));
}

const copiesOf = (database: Database, calendars: Iterable<string>, stepId: string): Copy[] =>
  [...calendars].flatMap((calendarId) => {
    const step = fieldsIn(database.read(placeOfVisits(calendarId), `calendar_vevents/${calendarId}/${stepId}`));
    return textIn(step, 's') ? [{ calendarId, step }] : [];
  });

const calendarsOf = (database: Database, businessId: string): Set<string> =>
  new Set(calendarsIn(database.read(databaseOfSalon(database, businessId), `businesses/${businessId}/calendars`)));

/** Looks at each thing once, however often it is asked for. */
function once<Found extends object | boolean>(look: (id: string) => Found): (id: string) => Found {
  const known = new Map<string, Found>();
  return (id) => {
    const found = known.get(id) ?? look(id);
    known.set(id, found);
    return found;
  };
}

/** Nobody edits a deleted visit knowingly: what a tablet writes of it that had no network is left out. */
export function withDeletionsKept(database: Database, name: string, writes: Writes): Writes {
  const deletedOf = once((businessId) => {
    const calendars = calendarsOf(database, businessId);
    return once((stepId) => {
      const copies = copiesOf(database, calendars, stepId);
      return copies.some(isDeleted) && !copies.some(isShown);
    });
  });
  return writes.filter(([path, value]) => {
    const [node, calendarId = '', stepId = '', ...below] = path;
    if (node !== 'calendar_vevents' || !stepId || below.length > 0 || !isBranch(value)) return true;
    const step = fieldsIn(database.read(name, path.join('/')));
    if (textIn(step, 's') !== '' && isShown({ calendarId, step })) return true;
    const isDeletedStep = deletedOf(ownerOf(database, calendarId) ?? '');
    return !stepsIn(textIn(value, 'sq') || stepId).every(isDeletedStep);
  });
}

/** What tells how a visit was paid, and which of its receipts was cancelled. */
const PAYMENT_FIELDS = ['r', 'cr', 'tip', 'opcid', 'optpecid'] as const;

/** An edit writes a step as its tablet knew it. What a colleague has cashed meanwhile stays paid. */
export const withPaymentsKept = (database: Database, name: string, writes: Writes): Writes =>
  writes.map(([path, value]) => {
    if (path[0] !== 'calendar_vevents' || path.length !== 3 || !isBranch(value)) return [path, value];
    const stored = fieldsIn(database.read(name, path.join('/')));
    const kept = PAYMENT_FIELDS.flatMap((field) => (stored[field] && !value[field] ? [[field, stored[field]]] : []));
    const isCancelled = stored['cr'] && textIn(value['r'], 'id') === stored['cr'];
    return [path, { ...value, ...Object.fromEntries(kept), ...(isCancelled && { r: stored['r'] ?? null }) }];
  });

/**
 * Each calendar of a step has a copy of it. A tablet that was offline writes those that it knew of, while the step may
 * stand elsewhere by now: then the last edit counts on all calendars, and in the lists of customers.
 */
export function compareCopies(database: Database) {
  const timers = new Map<string, NodeJS.Timeout>();
  let work: Promise<unknown> = Promise.resolve();

  async function compare(businessId: string, stepId: string) {
    const name = databaseOfSalon(database, businessId);
    const own = calendarsOf(database, businessId);
    const copies = copiesOf(database, own, stepId);
    const changed = joined(copies, own);
    // What is written can be read at once.
    const writing = changed.map((copy) =>
      database.write(placeOfVisits(copy.calendarId), `calendar_vevents/${copy.calendarId}/${stepId}`, copy.step),
    );

    const note = `${notesPath}/${businessId}/${stepId}`;
    const noted = Object.keys(database.read(serverDatabase, note) ?? {});
    // A tablet may name a customer who was merged into another one meanwhile.
    const keptId = keptIds(database, businessId);
    const customerOf = (step: Fields) => keptId(textIn(step['cu'], 'id'));
    const customers = new Set([...noted, ...copies.map((copy) => customerOf(copy.step))]);
    const stepNow = (id: string) => {
      const step = latest(copiesOf(database, own, id).filter((copy) => !isTakenOff(copy)));
      return !step || step['dat'] ? undefined : { ...step, cu: { ...fieldsIn(step['cu']), id: customerOf(step) } };
    };
    const traces =
      copies.length > 0
        ? [...customers].map((customerId) => traceChanges(database, { businessId, customerId, stepId, stepNow }))
        : [];
    // Of an edit that was refused, the links arrive all the same: the step may come later, with another customer.
    const isListed = (customerId: string) =>
      database.read(name, `business_customers/${businessId}/${customerId}/vevents/${stepId}`) !== null;
    const isAwaited = copies.length === 0 && noted.some(isListed);
    await Promise.all([
      ...writing,
      database.update(name, '', Object.assign({}, ...traces)),
      ...(isAwaited ? [] : [database.write(serverDatabase, note, null)]),
    ]);
  }

  function plan(businessId: string, stepId: string) {
    const place = `${businessId}/${stepId}`;
    clearTimeout(timers.get(place));
    const begin = () => {
      timers.delete(place);
      work = work
        .then(turn)
        .then(() => compare(businessId, stepId))
        .catch((error) => console.error(`The copies of the step ${stepId} were not compared:`, error));
    };
    timers.set(place, setTimeout(begin, PAUSE));
  }

  for (const [businessId, steps] of Object.entries(database.read(serverDatabase, notesPath) ?? {})) {
    for (const stepId of Object.keys(steps ?? {})) plan(businessId, stepId);
  }

  return {
    /** Told of what a tablet is about to write, as long as the former customer of a step is known. */
    expect(name: string, writes: Writes) {
      const notes: Record<string, true> = {};
      const note = (businessId: string, stepId: string, customerId: string) => {
        if (!businessId || !stepId) return;
        notes[`${businessId}/${stepId}/${customerId || nobody}`] = true;
        plan(businessId, stepId);
      };
      for (const [[node, first = '', second = '', list, stepId], value] of writes) {
        if (node === 'calendar_vevents' && second) {
          const customer = database.read(name, `${node}/${first}/${second}/cu`);
          note(ownerOf(database, first) ?? '', second, textIn(customer, 'id'));
        }
        if (node === 'business_customers' && list === 'vevents') note(first, stepId ?? '', second);
        if (node === 'user_vevents' && list === 'businessId' && typeof value === 'string') {
          note(value, idsOf(second)[0] ?? '', first);
        }
      }
      if (Object.keys(notes).length === 0) return;
      database
        .update(serverDatabase, notesPath, notes)
        .catch((error) => console.error('The steps of a write were not noted:', error));
    },
    async close() {
      for (const timer of timers.values()) clearTimeout(timer);
      await work;
    },
  };
}
