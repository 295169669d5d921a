/*
 * Checks who is reached by campaigns, with a handful of customers around one fixed Saturday. The
 * first two tests put the same people and visits to different targets, through idsOf for those met
 * today and countRecipients for the price. The last one plays through more than a year day by day,
 * skipping closed days as real sending would, to show that a standing rule neither misses anybody
 * nor writes twice.
 */
import { DateTime } from 'luxon';
import { expect, it } from 'vitest';
import { dayNumber, minutesOf } from '../../src/calendar/floatingTime';
import {
  type AutomatedTargets,
  initialAutomatedTargets,
  initialPunctualTargets,
  type PunctualTargets,
} from '../../src/campaigns/targets';
import { times } from '../../src/helpers/lists';
import type { VisitStep } from '../customers/history';
import { countRecipients, type Person, recipientsToday, visitsByCustomer } from './recipients';
import { closedDaysAround, isClosed } from './sending';

const zone = 'Europe/Paris';
const now = '2026-03-14T09:00:00.000Z';
/** A Saturday. */
const today = DateTime.fromISO('2026-03-14', { zone });

/**
 * The number ends in the code of the first letter, so names that begin differently get different
 * numbers: "anna" gets +33600000097.
 */
const person = (id: string, more: Partial<Person> = {}): Person => ({
  id,
  phone: `+336000000${id.charCodeAt(0)}`,
  gender: 'female',
  createdAt: DateTime.fromISO('2025-06-01', { zone }).toMillis(),
  wantsNoMarketing: false,
  ...more,
});

const visit = (customerId: string, day: string, serviceId = 'cut'): VisitStep => ({
  id: `${customerId} ${day} ${serviceId}`,
  visit: `${customerId} ${day}`,
  customerId,
  isMissed: false,
  start: `${day} 10:00`,
  minute: minutesOf(`${day} 10:00`),
  day: dayNumber(minutesOf(day)),
  duration: 60,
  calendars: ['lea'],
  serviceId,
  price: 0,
  isOnline: false,
});

/**
 * Dora refuses marketing, Emil has a landline and Fay no number, so none of them may ever appear
 * in a result. Gil comes after Anna with the same number, and the later of two takes the place.
 */
const people = [
  person('anna', { birthday: { day: 15, month: 3 } }),
  person('ben', { gender: 'male', birthday: { day: 29, month: 2 }, createdAt: today.minus({ days: 3 }).toMillis() }),
  person('cleo', { birthday: { day: 14, month: 3 } }),
  person('dora', { wantsNoMarketing: true }),
  person('emil', { phone: '+33465710001', gender: 'male' }),
  person('fay', { phone: '' }),
  person('gil', { phone: person('anna').phone }),
];
const visits = await visitsByCustomer([
  visit('anna', '2026-01-10'),
  visit('anna', '2026-02-14', 'colour'),
  visit('ben', '2026-02-14'),
  visit('ben', '2026-02-14', 'colour'),
  visit('cleo', '2026-02-15'),
  visit('emil', '2026-01-02'),
  visit('emil', '2026-02-02'),
  visit('emil', '2026-03-02'),
]);

/**
 * Sorted by name, so the order in which recipients are found is not tested.
 */
const idsOf = (targets: PunctualTargets | AutomatedTargets, services: string[] | null = null, after = 0) =>
  recipientsToday({ people, visits, targets, services, today }, { before: 0, after })
    .map(({ id }) => id)
    .sort();

const punctual = (change: Partial<PunctualTargets>) => ({ ...initialPunctualTargets(now), ...change });
const lastMonths = (sinceNumber: number) => ({
  ...initialPunctualTargets(now).period,
  mode: 'USER_FILTERED_SINCE_PERIOD' as const,
  sinceNumber,
});

it('a campaign reaches who was chosen, by mobile numbers, each once, and nobody who refused', () => {
  // Anna and Gil share a number.
  expect(idsOf(punctual({}))).toEqual(['ben', 'cleo', 'gil']);
  expect(idsOf(punctual({ gender: 'male' }))).toEqual(['ben']);
  // One month back is 14 February: Ben was added on 11 March, the others in June.
  expect(idsOf(punctual({ type: 'FILTER_BY_CUSTOMERS_ADD_SINCE', period: lastMonths(1) }))).toEqual(['ben']);
  const visited = punctual({ type: 'FILTER_BY_WITH_ONE_APPOINTMENT' });
  expect(idsOf(visited, ['colour'])).toEqual(['anna', 'ben']);
  expect(idsOf({ ...visited, period: { ...visited.period, mode: 'USER_FILTERED_BY_PERIOD', to: null } })).toHaveLength(
    3,
  );
  // Emil came in January too, but his landline keeps him out.
  const until = { ...visited.period, mode: 'USER_FILTERED_BY_PERIOD' as const, to: '2026-01-31T10:00:00.000Z' };
  expect(idsOf({ ...visited, period: until })).toEqual(['anna']);
  // Turned round again, the period runs from 31 January to 14 February with both ends included.
  // Cleo came on the 15th and stays out.
  const turned = { ...until, from: '2026-02-14T10:00:00.000Z' };
  expect(idsOf({ ...visited, period: turned })).toEqual(['anna', 'ben']);
  // The first day of the period counts as well, so Anna and Ben, who came on 14 February, are not
  // away.
  expect(idsOf(punctual({ type: 'FILTER_BY_WITHOUT_APPOINTMENT_SINCE', period: lastMonths(1) }))).toEqual(['gil']);
  // Emil comes most often and has no mobile number.
  const best = (minAppointment: string) => punctual({ type: 'FILTER_BY_BEST_CUSTOMERS', byBest: { minAppointment } });
  // The best are cut off before numbers are checked, so Emil takes the only place and nobody moves
  // up.
  expect(idsOf(best('1'))).toEqual([]);
  // Anna follows Emil with two visits. Ben's two services on one day are a single visit, and Cleo,
  // who also has one, came a day later and goes first.
  expect(idsOf(best('3'))).toEqual(['anna', 'cleo']);
});

it('a standing rule meets everybody once, on the day that is due', () => {
  const rule = (campaign: AutomatedTargets['campaign'], change: Partial<AutomatedTargets> = {}) => ({
    ...initialAutomatedTargets(now, campaign),
    ...change,
  });
  expect(idsOf(rule('birthday'))).toEqual(['cleo']);
  // Who has a birthday on Sunday gets the wishes on Saturday.
  expect(idsOf(rule('birthday'), null, 1)).toEqual(['anna', 'cleo']);
  // Anna's birthday on the 15th moves to today, and Cleo's to yesterday.
  expect(idsOf(rule('birthday', { sendBefore: { num: '1', unit: 'days' } }))).toEqual(['anna']);
  // The visits of 14 February fall due today, Cleo's of the 15th does not yet.
  expect(idsOf(rule('not_retake_rdv'))).toEqual(['anna', 'ben']);
  // Anna's visit in February was for a colour and no longer counts.
  expect(idsOf(rule('not_retake_rdv'), ['cut'])).toEqual(['ben']);
  expect(idsOf(rule('new_client'))).toEqual(['ben']);
  // Tomorrow is included, but Cleo's first visit was a cut.
  expect(idsOf(rule('new_client'), ['colour'], 1)).toEqual(['ben']);

  const counted = (targets: AutomatedTargets) => countRecipients({ people, visits, targets, services: null, today });
  // Ben's 29 February was the 28th this year.
  expect(counted(rule('birthday'))).toBe(1);
  // The 30 days run from 12 February to 13 March. Anna's visit in January fell due before them,
  // those of 14 February fall due today, and Emil, due on 2 March, has no mobile number.
  expect(counted(rule('not_retake_rdv'))).toBe(0);
});

it.each([1, 2])('whoever comes on any day of a year hears of it once when the rule waits for %s days', async (days) => {
  const targets: AutomatedTargets = {
    ...initialAutomatedTargets(now, 'not_retake_rdv'),
    period: { ...lastMonths(days), sinceType: 'days' },
  };
  const year = times(366, (index) => today.plus({ days: index }));
  // Numbers differ from person to person, since those who share one would be merged and look
  // forgotten.
  const everybody = year.map((_, index) => person(`${index}`, { phone: `+336${1_000_000 + index}` }));
  const steps = year.map((day, index) => visit(`${index}`, day.toFormat('yyyy-MM-dd')));
  const met: string[] = [];
  // Forty more days without new visits leave time for the last messages, even behind closed days.
  for (const [index, day] of [...year, ...times(40, (after) => today.plus({ days: 366 + after }))].entries()) {
    if (isClosed(day)) continue;
    // Today's visits are not known yet.
    const known = await visitsByCustomer(steps.slice(0, index));
    const question = { people: everybody, visits: known, targets, services: null, today: day };
    met.push(...recipientsToday(question, closedDaysAround(day)).map(({ id }) => id));
  }
  // Comparing the whole list finds both a person left out and one met twice. Ids are texts, so
  // they are sorted as numbers.
  expect(met.map(Number).sort((one, other) => one - other)).toEqual(times(366, (index) => index));
});
