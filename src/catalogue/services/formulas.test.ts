import { Map, OrderedMap } from 'immutable';
import { expect, it } from 'vitest';
import type { Formula, Service } from '../../core/business/records';
import {
  calendarSkills,
  calendarsFromFormula,
  cartesianProduct,
  formulaFromCalendars,
  quantitiesFromFormula,
  skillsFromServices,
  subsetsOfSize,
} from './formulas';

const types = Map<string, 'people' | 'resources'>({ lea: 'people', tom: 'people', eva: 'people', chair: 'resources' });
const twoAndChair: Formula = { and: [{ xor: { qty: 2, from: ['lea', 'tom', 'eva'] } }, 'chair'] };
/** Lists can come back from the database as records. */
const asStored: Formula = JSON.parse(
  '{"and":{"0":{"xor":{"qty":2,"from":{"0":"lea","1":"tom","2":"eva"}}},"1":"chair"}}',
);

it.each<[Formula | null | undefined, readonly string[], object]>([
  [undefined, [], { people: 0, resources: 0 }],
  ['lea', ['lea'], { people: 1, resources: 0 }],
  ['gone', ['gone'], { people: 0, resources: 0 }],
  [twoAndChair, ['lea', 'tom', 'eva', 'chair'], { people: 2, resources: 1 }],
  [asStored, ['lea', 'tom', 'eva', 'chair'], { people: 2, resources: 1 }],
])('%j names %j and needs %j', (formula, calendars, quantities) => {
  expect(calendarsFromFormula(formula)).toEqual(calendars);
  expect(quantitiesFromFormula(formula, types)).toEqual(quantities);
});

it.each<[readonly string[], object | undefined, Formula | null]>([
  [[], undefined, null],
  [['gone'], undefined, null],
  [['lea'], undefined, 'lea'],
  [['lea', 'tom'], { people: 0 }, { xor: { qty: 1, from: ['lea', 'tom'] } }],
  [['chair', 'lea'], { people: 2 }, { and: [{ xor: { qty: 2, from: ['lea'] } }, 'chair'] }],
])('%j with %j make %j', (calendars, quantities, formula) => {
  expect(formulaFromCalendars(types, calendars, quantities)).toEqual(formula);
});

it('a calendar has a part in services, in packages of them and in pauses', () => {
  const services = OrderedMap<string, Service>(
    Object.entries({
      cut: { formula: 'lea' },
      colour: { formula: 'tom' },
      both: {
        sequence: [{ serviceId: 'colour' }, { serviceId: 'cut' }, { serviceId: 'PAUSE', calendars: 'tom,chair' }],
      },
    }),
  );
  const sets = Map({ all: { children: services } });
  const skills = (calendarId: string) => [
    calendarSkills(services, calendarId),
    skillsFromServices(sets, calendarId, services),
  ];
  expect(skills('lea')).toEqual([['cut'], ['cut', 'both']]);
  expect(skills('chair')).toEqual([['both_PAUSE_2'], ['both']]);
});

it('candidates are combined', () => {
  expect(cartesianProduct(['a', 'b'], ['c', 'd'])).toEqual([
    ['a', 'c'],
    ['a', 'd'],
    ['b', 'c'],
    ['b', 'd'],
  ]);
  expect(subsetsOfSize(['a', 'b', 'c'], 2)).toEqual([
    ['a', 'b'],
    ['a', 'c'],
    ['b', 'c'],
  ]);
});
