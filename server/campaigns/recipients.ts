import { DateTime } from 'luxon';
import { dayNumber, minutesOf } from '../../src/calendar/floatingTime';
import { type AutomatedTargets, countIn, isAutomated, type Targets, type Unit } from '../../src/campaigns/targets';
import { turn } from '../customers/digest';
import { groupBy } from '../customers/figures';
import type { VisitStep } from '../customers/history';

/** What a campaign looks at in a customer. */
export interface Person {
  readonly id: string;
  readonly phone: string;
  readonly gender: string;
  readonly createdAt: number;
  readonly birthday?: { readonly day: number; readonly month: number };
  readonly wantsNoMarketing: boolean;
}

export interface Clientele {
  readonly people: readonly Person[];
  /** Of each customer until yesterday, in their order. */
  readonly visits: ReadonlyMap<string, readonly Visit[]>;
}

interface Visit {
  readonly id: string;
  /** Counted from 1970. */
  readonly day: number;
  readonly start: string;
  readonly services: readonly string[];
}

/** French, Belgian and German mobile numbers by how they begin: numbers for fiction are valid in no list. */
const mobileNumber = /^\+(33[67]|324[5-9]|491[5-7])\d{6,}$/;

/** Those who may be written to, each number once. */
function reachable(people: readonly Person[]): Person[] {
  const wanted = people.filter(({ phone, wantsNoMarketing }) => !wantsNoMarketing && mobileNumber.test(phone));
  return [...new Map(wanted.map((person) => [person.phone, person])).values()];
}

/** So many steps are gone through before others get a turn. */
const mostInARow = 5_000;

/** Each customer's visits in their order. */
export async function visitsByCustomer(steps: readonly VisitStep[]): Promise<Clientele['visits']> {
  const visits = new Map<string, (Visit & { services: string[] })[]>();
  for (const [index, { customerId, visit: id, day, start, serviceId }] of steps.entries()) {
    if (index % mostInARow === 0) await turn();
    const ofCustomer = visits.get(customerId);
    const known = ofCustomer?.find((visit) => visit.id === id);
    const visit = { id, day, start, services: [serviceId] };
    if (known) known.services.push(serviceId);
    else if (ofCustomer) ofCustomer.push(visit);
    else visits.set(customerId, [visit]);
  }
  await turn();
  for (const ofCustomer of visits.values()) ofCustomer.sort((one, other) => (one.start < other.start ? -1 : 1));
  return visits;
}

const numberOf = (day: DateTime) => dayNumber(minutesOf(day.toFormat('yyyy-MM-dd')));
const dateOf = (day: number) => DateTime.fromMillis(day * 86_400_000, { zone: 'utc' });
const moved = (day: number, count: number, unit: Unit) => numberOf(dateOf(day).plus({ [unit]: count }));

/** The first and the last day that count, in the zone of the salon. */
function periodOf({ period }: Targets, today: DateTime): { from?: DateTime; to: DateTime } {
  const dayIn = (instant: string | null) =>
    instant ? DateTime.fromISO(instant, { zone: today.zone }).startOf('day') : undefined;
  if (period.mode === 'USER_FILTERED_SINCE_BEGINNING') return { to: today };
  if (period.mode === 'USER_FILTERED_SINCE_PERIOD') {
    return { from: today.minus({ [period.sinceType]: countIn(period.sinceNumber) ?? 0 }), to: today };
  }
  const [from, to] = [dayIn(period.from), dayIn(period.to) ?? today];
  // Chosen the wrong way round, no day would lie between them.
  return from ? { from: DateTime.min(from, to), to: DateTime.max(from, to) } : { to };
}

const isOfGender =
  ({ gender }: Targets) =>
  (person: Person) =>
    gender === 'all' || person.gender === gender;

function includes(services: readonly string[] | null) {
  const wanted = new Set(services);
  return (visit: Visit) => services === null || visit.services.some((id) => wanted.has(id));
}

interface Question extends Clientele {
  readonly targets: Targets;
  /** Null when all services count. */
  readonly services: readonly string[] | null;
  /** The first instant of the day, in the zone of the salon. */
  readonly today: DateTime;
}

function chosenOnce({ people, visits, targets, services, today }: Question): readonly Person[] {
  const asked = people.filter(isOfGender(targets));
  if (targets.type === 'FILTER_BY_ALL') return asked;
  const { from, to } = periodOf(targets, today);
  if (targets.type === 'FILTER_BY_CUSTOMERS_ADD_SINCE') {
    const [first, end] = [from?.toMillis() ?? Number.NEGATIVE_INFINITY, to.plus({ days: 1 }).toMillis()];
    return asked.filter(({ createdAt }) => createdAt >= first && createdAt < end);
  }
  const [first, last] = [from ? numberOf(from) : Number.NEGATIVE_INFINITY, numberOf(to)];
  const counts = includes(services);
  const found = asked.map((person) => {
    const counted = (visits.get(person.id) ?? []).filter(
      (visit) => visit.day >= first && visit.day <= last && counts(visit),
    );
    return { person, count: counted.length, latest: counted.at(-1)?.start ?? '' };
  });
  const areAway = targets.type === 'FILTER_BY_WITHOUT_APPOINTMENT_SINCE';
  const chosen = found.filter(({ count }) => (count === 0) === areAway);
  if (targets.type === 'FILTER_BY_BEST_CUSTOMERS') {
    chosen.sort((one, other) => other.count - one.count || (one.latest < other.latest ? 1 : -1));
    chosen.splice(countIn(targets.byBest.minAppointment) ?? 0);
  }
  return chosen.map(({ person }) => person);
}

interface Due {
  readonly day: number;
  /** The day of the visit on which it follows; none for birthdays. */
  readonly visitDay?: number;
  readonly person: Person;
}

/** The days on which birthday wishes go out for each birthday, written as month and day. */
function birthdayDays({ sendBefore }: AutomatedTargets, first: number, last: number): Map<string, number[]> {
  const before = countIn(sendBefore.num) ?? 0;
  const [firstYear, lastYear] = [first, last].map((day) => dateOf(moved(day, before, sendBefore.unit)).year);
  const days = new Map<string, number[]>();
  for (let year = firstYear ?? 0; year <= (lastYear ?? 0) + 1; year += 1) {
    for (let month = 1; month <= 12; month += 1) {
      const start = DateTime.utc(year, month);
      const length = start.daysInMonth ?? 28;
      for (let date = 1; date <= (month === 2 ? 29 : length); date += 1) {
        const birthday = numberOf(start.set({ day: Math.min(date, length) }));
        const day = moved(birthday, -before, sendBefore.unit);
        if (day >= first && day <= last) days.set(`${month} ${date}`, [...(days.get(`${month} ${date}`) ?? []), day]);
      }
    }
  }
  return days;
}

/** Whom a standing rule meets on which of the days from the first to the last. */
function dueBetween(question: Question & { targets: AutomatedTargets }, first: number, last: number): Due[] {
  const { people, visits, targets, services } = question;
  const asked = people.filter(isOfGender(targets));
  if (targets.campaign === 'birthday') {
    const days = birthdayDays(targets, first, last);
    const hasCome = ({ id }: Person, day: number) => (visits.get(id)?.[0]?.day ?? day) < day;
    return asked.flatMap((person) =>
      (days.get(`${person.birthday?.month} ${person.birthday?.day}`) ?? [])
        .filter((day) => targets.type === 'FILTER_BY_ALL' || hasCome(person, day))
        .map((day) => ({ day, person })),
    );
  }
  const count = countIn(targets.period.sinceNumber) ?? 0;
  const delayed = new Map<number, number>();
  const after = (day: number) => {
    const known = delayed.get(day) ?? moved(day, count, targets.period.sinceType);
    delayed.set(day, known);
    return known;
  };
  const isNew = targets.campaign === 'new_client';
  const counts = includes(services);
  return asked.flatMap((person) => {
    const all = visits.get(person.id) ?? [];
    const followed = isNew ? all : all.filter(counts);
    return followed.flatMap((visit, place) => {
      if (isNew && (place > 0 || !counts(visit))) return [];
      const day = after(visit.day);
      const next = followed[place + 1];
      return day >= first && day <= last && (!next || next.day >= day) ? [{ day, visitDay: visit.day, person }] : [];
    });
  });
}

/** Days that are looked at for the price of a standing rule. */
const pricedDays = 30;

const isAboutRule = (question: Question): question is Question & { targets: AutomatedTargets } =>
  isAutomated(question.targets);

/** How many people a campaign reaches: a standing rule those of the last 30 days. */
export function countRecipients(question: Question): number {
  if (!isAboutRule(question)) return reachable(chosenOnce(question)).length;
  const today = numberOf(question.today);
  const due = dueBetween(question, today - pricedDays, today - 1);
  return [...groupBy(due, ({ day }) => day).values()].reduce(
    (sum, ofDay) => sum + reachable(ofDay.map(({ person }) => person)).length,
    0,
  );
}

/** How many days directly before and after today nothing may be sent. */
interface ClosedDays {
  readonly before: number;
  readonly after: number;
}

/**
 * Who gets a campaign today. A standing rule meets those of the following closed days too, as far as their visit is known:
 * who came on the last open day or later gets the message after the closed days.
 */
export function recipientsToday(question: Question, closed: ClosedDays): readonly Person[] {
  if (!isAboutRule(question)) return reachable(chosenOnce(question));
  const today = numberOf(question.today);
  const firstClosed = today - closed.before;
  const due = dueBetween(question, firstClosed, today + closed.after).filter(
    ({ day, visitDay = Number.NEGATIVE_INFINITY }) => day >= today || visitDay >= firstClosed - 1,
  );
  return reachable(due.map(({ person }) => person));
}
