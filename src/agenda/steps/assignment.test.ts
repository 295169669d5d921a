import { Set as IdSet, Map } from 'immutable';
import { DateTime } from 'luxon';
import { describe, expect, it } from 'vitest';
import { calendarsFromFormula, cartesianProduct } from '../../catalogue/services/formulas';
import type { Formula, Service } from '../../core/business/records';
import { type AssignmentContext, selectStepCalendars, startAtIndex } from './assignment';
import type { StepRecord } from './records';

const calendarTypes = Map<string, 'people' | 'resources'>([
  ['ana', 'people'],
  ['bea', 'people'],
  ['cleo', 'people'],
  ['red', 'resources'],
  ['blue', 'resources'],
]);
const oneOf = (...from: string[]): Formula => ({ xor: { qty: 1, from } });
const anybody = oneOf('ana', 'bea', 'cleo');
const anywhere = oneOf('red', 'blue');

const simple: Record<string, Service> = {
  cut: { name: 'Coupe', duration: 30, prices: { default: 4200 }, formula: anybody },
  care: { name: 'Soin', duration: 60, formula: { and: [anybody, anywhere] } },
  duo: { name: 'Duo', duration: 30, formula: { xor: { qty: 2, from: ['ana', 'bea', 'cleo'] } } },
  wash: { name: 'Shampoing', duration: 10, formula: oneOf('bea', 'cleo') },
};

function contextOf(services: Record<string, Service>, busy: Record<string, readonly string[]> = {}) {
  const all = Map(services);
  const context: AssignmentContext = {
    services: all,
    calendarTypes,
    skills: {
      services: all.map(({ formula }) => IdSet(calendarsFromFormula(formula))),
      pauses: Map<string, Map<string, IdSet<string>>>([['package', Map([['1', IdSet(['red', 'blue'])]])]]),
    },
    start: DateTime.fromISO('2026-03-10T10:00'),
    availabilityAt: (start) => ({
      isFree: (id) => !busy[start.toFormat('HH:mm')]?.includes(id),
      ties: (id) => (id === 'bea' ? [['blue']] : []),
    }),
    neighbours: [],
  };
  return context;
}

const empty: StepRecord = { duration: 0, calendars: [] };

describe('a simple service', () => {
  it.each<[string, string, readonly string[], Record<string, readonly string[]>, readonly string[]]>([
    ['takes the first who is free', 'cut', [], { '10:00': ['ana'] }, ['bea']],
    ['takes somebody though all are busy', 'cut', [], { '10:00': ['ana', 'bea', 'cleo'] }, ['ana']],
    ['keeps who was chosen', 'cut', ['cleo'], {}, ['cleo']],
    [
      'takes the cabin that is tied to its person, free or not',
      'care',
      ['bea'],
      { '10:00': ['blue'] },
      ['bea', 'blue'],
    ],
    ['prefers a pair that belongs together', 'care', [], {}, ['bea', 'blue']],
    ['of one person has no use for the second', 'cut', ['ana', 'bea'], {}, ['ana']],
  ])('%s', (_, serviceId, calendars, busy, expected) => {
    expect(selectStepCalendars(serviceId, { ...empty, calendars }, contextOf(simple, busy)).calendars).toEqual(
      expected,
    );
  });

  it('brings its duration and its price, and follows the step beside it', () => {
    const context = { ...contextOf(simple), neighbours: [{ ...empty, calendars: ['cleo'] }] };
    expect(selectStepCalendars('cut', empty, context)).toMatchObject({
      service: 'cut',
      duration: 30,
      price: '42',
      calendars: ['cleo'],
    });
    expect(selectStepCalendars('unknown', empty, context)).toBe(empty);
  });

  it('in place of a package stays with who had a part of that, can do it and is free', () => {
    const former = { ...empty, steps: [['bea'], ['blue'], ['cleo']].map((calendars) => ({ duration: 10, calendars })) };
    const busy = { '10:00': ['bea'] };
    const context = { ...contextOf(simple, busy), neighbours: [{ ...empty, calendars: ['ana'] }] };
    const chosen = (id: string, known: AssignmentContext) => selectStepCalendars(id, former, known).calendars;
    expect([chosen('cut', contextOf(simple)), chosen('cut', context), chosen('care', context)]).toEqual([
      ['bea'],
      ['cleo'],
      ['cleo', 'red'],
    ]);
  });
});

const sequence = [
  { serviceId: 'wash', price: 500 },
  { serviceId: 'PAUSE', defaultDuration: 20, calendars: 'red,blue' },
  { serviceId: 'cut', duration: 45, price: 3000, offset: 5 },
];
const withPackage = (synchronous = false) => ({
  ...simple,
  package: { name: 'Forfait', prices: { default: 3500 }, sequence, synchronous },
});

describe('a package', () => {
  const chosen = (context: AssignmentContext, calendars: readonly string[] = []) =>
    selectStepCalendars('package', { ...empty, calendars }, context).steps?.map((part) => part.calendars.join());

  it('unfolds into its parts', () => {
    const step = selectStepCalendars('package', empty, contextOf(withPackage()));
    expect(step).toMatchObject({ duration: 75, price: '35' });
    expect(step.steps?.map(({ duration, price }) => [duration, price])).toEqual([
      [10, '5'],
      [20, ''],
      [45, '30'],
    ]);
  });

  it('gives every part that somebody of the column can do to them', () => {
    expect(chosen(contextOf(withPackage()), ['cleo'])).toEqual(['cleo', 'red', 'cleo']);
    expect(chosen(contextOf(withPackage()), ['ana'])).toEqual(['bea', 'red', 'ana']);
    expect(chosen(contextOf(withPackage(), { '10:10': ['red'] }), ['cleo'])).toEqual(['cleo', 'blue', 'cleo']);
  });

  it('places the calendar of the column somewhere when its parts go on together', () => {
    expect(chosen(contextOf(withPackage(true)), ['ana'])).toEqual(['bea', 'red', 'ana']);
  });

  it('chooses as a list of all combinations would', () => {
    const context = contextOf(withPackage(true));
    const start = context.start;
    const parts = selectStepCalendars('package', empty, context).steps ?? [];
    const people = ['ana', 'bea', 'cleo'];
    const slots = parts.map((_, index) => startAtIndex(parts, index, start, true).toFormat('HH:mm'));
    const offered = [['bea', 'cleo'], ['red', 'blue'], people];
    for (const own of people) {
      for (let mask = 0; mask < 2 ** 5; mask += 1) {
        const blocked = [...calendarTypes.keys()].filter((_, index) => (mask >> index) % 2 === 1);
        const busy = Object.fromEntries([...new Set(slots)].map((slot) => [slot, blocked]));
        const combinations = cartesianProduct(...offered).filter((ids) => ids.includes(own));
        const product = (ids: readonly string[]) => ids.reduce((free, id) => free * (blocked.includes(id) ? 0 : 1), 1);
        const [best] = combinations.toSorted((a, b) => product(b) - product(a));
        expect(chosen(contextOf(withPackage(true), busy), [own])).toEqual(best);
      }
    }
  });
});
