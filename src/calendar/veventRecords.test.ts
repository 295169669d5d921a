/*
 * Turns form requests into the records that would be stored and compares them field by field,
 * without a database or a store. The calls follow the order that the writes need: first the base
 * that all steps share, then the starts, then one record a step or one series record. The last
 * test covers how a form's repeat rule is normalised on its own.
 */
import { expect, it } from 'vitest';
import { type FormRule, storedRruleFromForm, type VeventRequest } from './requests';
import { buildSeriesStep, buildStepVevent, buildVeventBase, stepStarts } from './veventRecords';

/** A colour of 30 minutes on Léa, 15 minutes of pause, then a cut on Léa or Max. */
const colourAndCut: VeventRequest = {
  start: '2026-03-24 10:00',
  customer: { id: 'anna', name: 'Anna Petit', phone: '+33612345678' },
  comment: 'Thé vert',
  title: '',
  steps: [
    {
      service: 'colour',
      duration: 30,
      userDuration: 45,
      calendars: ['lea', 'cabin'],
      serviceOrigin: 'colourAndCut',
      serviceOriginIndex: 1,
      serviceOriginPrice: 9700,
    },
    {
      service: 'cut',
      duration: 40,
      offset: 15,
      calendars: ['lea'],
      price: 0,
      serviceOrigin: 'colourAndCut',
      serviceOriginIndex: 3,
      serviceOriginPrice: 9700,
    },
  ],
};

it('a visit of several steps becomes one record a step', () => {
  const base = buildVeventBase(colourAndCut, ['v1', 'v2'], 'anna');
  // The first step starts at 10:00 and takes 30 minutes, the second adds its offset of 15, so it
  // starts at 10:45, or minute 645 of the day. The userDuration of 45 does not enter this sum.
  const starts = stepStarts(colourAndCut.start, colourAndCut.steps);
  const [first, second] = colourAndCut.steps.map((step, index) => buildStepVevent(base, step, starts[index] ?? ''));
  expect(first).toEqual({
    sequence: 'v1,v2',
    fromOrigin: null,
    selectedCalendars: null,
    customer: { id: 'anna', name: 'Anna Petit', d: false },
    comment: 'Thé vert',
    start: '2026-03-24 10:00',
    startTime: 600,
    duration: 30,
    userDuration: 45,
    calendars: 'lea,cabin',
    removedFrom: '',
    service: 'colour',
    serviceOrigin: 'colourAndCut',
    serviceOriginIndex: 1,
    serviceOriginPrice: 9700,
  });
  // A price of 0 has to survive: the builder asks whether it is a number, not whether it is
  // truthy. A missing userDuration is stored as null.
  expect(second).toMatchObject({ start: '2026-03-24 10:45', startTime: 645, price: 0, userDuration: null });
});

it('a visit without customer says so, and each step of a series has a rule of its own', () => {
  const request: VeventRequest = { ...colourAndCut, customer: null, honored: false };
  const rule = storedRruleFromForm({ freq: 'WEEKLY', interval: 1, byDay: ['TU'] });
  const base = buildVeventBase(request, ['v1', 'v2'], null);
  const [, cut] = request.steps;
  // The same holds for honored: false is kept because the type is tested.
  expect(cut && buildSeriesStep(base, cut, '2026-03-24 10:45', rule)).toMatchObject({
    customer: { d: true },
    honored: false,
    rrule: { freq: 'WEEKLY', byDay: 'TU', dtStart: '2026-03-24 10:45' },
  });
});

it.each<[FormRule, object]>([
  [
    { freq: 'WEEKLY', interval: 1, byDay: ['MO', 'TH'] },
    { freq: 'WEEKLY', byDay: 'MO,TH' },
  ],
  [
    { freq: 'MONTHLY', interval: 2, bySetPos: '1' },
    { freq: 'MONTHLY', interval: 2, bySetPos: '1', byDay: 'MO,TU,WE,TH,FR,SA,SU' },
  ],
  [
    { freq: 'MONTHLY', byMonthDay: ['1', '15'], bySetPos: '1' },
    { freq: 'MONTHLY', byMonthDay: '1,15' },
  ],
  [
    { freq: 'YEARLY', byMonth: ['3'], bySetPos: '-1', byDay: ['FR'] },
    { freq: 'YEARLY', byMonth: '3', bySetPos: '-1', byDay: 'FR' },
  ],
  [
    { freq: 'DAILY', until: '2026-05-10', byDay: ['MO'] },
    { freq: 'DAILY', until: '2026-05-10 23:59' },
  ],
  [
    { freq: 'DAILY', count: '5' },
    { freq: 'DAILY', count: 5 },
  ],
])('the rule %j of a form is stored as %j', (form, stored) => {
  // Equality is exact here, so fields that are dropped count too: an interval of 1, bySetPos
  // beside byMonthDay, byDay in a daily rule.
  expect(storedRruleFromForm(form)).toEqual(stored);
});
