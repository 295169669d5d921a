import { expect, it } from 'vitest';
import {
  ALL,
  businessFigures,
  type CustomStatsDay,
  calendarsFigures,
  customersFigures,
  formatPercent,
  formatQuotient,
  rhythmFigures,
  withOpenPeriods,
  withPassingBy,
} from './figures';
import { computePeriodCustomStats } from './periodStats';

const march = { start: Date.parse('2026-03-01T00:00'), end: Date.parse('2026-03-31T23:59:59.999') };
const everybody = { segment: ALL, calendar: ALL } as const;

const anna = { id: 'anna', gender: 'female', createdAt: march.start };
const ben = { id: 'ben', gender: 'male', createdAt: 5 };
const cut = { serviceId: 'cut', price: 3000, calendars: { lea: 1 } };
const colour = { serviceId: 'colour', price: 6000, calendars: { tom: 1 } };
const oil = { productId: 'oil', price: 1000, seller: 'lea' };

const dayOf = (day: number, customersCount: number, ...receipts: object[]): CustomStatsDay => ({
  day,
  customersCount,
  periods: [`p${day}`],
  stats: computePeriodCustomStats({ receipts: Object(Object.fromEntries(Object.entries(receipts))) }, String(day)),
});

const days = [
  dayOf(20_260_301, 10, { customer: anna, lines: [cut] }, { customer: ben, lines: [colour] }),
  dayOf(20_260_311, 11, { customer: anna, lines: [colour] }, { customerGender: 'female', lines: [cut] }),
  dayOf(20_260_321, 12, { customer: anna, lines: [oil] }),
];
const tags = [
  ['COLORATION', { goods: ['colour'] }],
  ['FORME', { goods: null }],
] as const;

it('tells what the salon, one calendar and each of them did, with or without those on no file', () => {
  expect(businessFigures(days, everybody, tags)).toEqual({
    workingDaysCount: 3,
    calendarsCount: 2,
    revenue: { service: 15_000, product: 1000 },
    bySegment: {
      all: { service: 15_000, product: 1000 },
      ...{ female: { service: 9000, product: 1000 }, male: { service: 6000, product: 0 } },
      child: { service: 0, product: 0 },
    },
    visits: { service: 3, product: 1, productOnly: 1, cut: 1, colour: 2, COLORATION: 2, FORME: 0 },
  });
  const ofLea = businessFigures(withPassingBy(days), { segment: 'female', calendar: 'lea' }, tags);
  expect([ofLea.workingDaysCount, ofLea.revenue, ofLea.visits['service']]).toEqual([
    3,
    { service: 6000, product: 1000 },
    2,
  ]);
  expect(calendarsFigures(days, 'male', tags).calendars).toMatchObject([
    { id: 'lea', revenue: { service: 0, product: 0 }, visits: { COLORATION: 0 } },
    { id: 'tom', revenue: { service: 6000 }, visits: { COLORATION: 1 } },
  ]);
});

it('tells who came how often, and which new customers came back', () => {
  const figures = customersFigures(days, march, { ...everybody, newOnly: false });
  expect(figures).toMatchObject({ customersCount: 11, activeCustomersCount: 2, passingByVisits: { service: 1 } });
  expect([...figures.frequencies]).toEqual([
    [15, { customersCount: 1, revenue: { service: 9000, product: 1000 }, visits: expect.objectContaining({ cut: 1 }) }],
  ]);
  expect(figures.newCustomers).toEqual({ count: 1, rates: [0, 0, 1, 0] });
  expect(customersFigures(days, march, { ...everybody, newOnly: true }).revenue.service).toBe(9000);
  const fortnight = { start: march.start, end: Date.parse('2026-03-15T23:59:59.999') };
  expect(customersFigures(days, fortnight, { ...everybody, newOnly: false }).frequencies.size).toBe(0);
  expect(rhythmFigures(days, everybody, tags)).toMatchObject({
    ...{ activeCustomersCount: 2, productRevenue: 1000, buyersCount: 1 },
    customersByTag: { COLORATION: 2, FORME: 0 },
  });
});

it('adds the working periods that the index does not have yet, each once', () => {
  const sale = { customer: ben, lines: [cut] };
  const open = (time: string) => ({ createdAt: Date.parse(time), receipts: Object({ a: sale }) });
  const completed = withOpenPeriods(
    days,
    [
      ['p20260301', open('2026-03-01T08:00')],
      ['again', open('2026-03-21T18:00')],
      ['today', open('2026-03-31T08:00')],
      ['later', open('2026-04-01T08:00')],
      ['loading', { loading: true }],
    ],
    march,
  );
  expect(completed.map(({ day, periods, customersCount }) => [day, periods, customersCount])).toEqual([
    [20_260_301, ['p20260301'], 10],
    [20_260_311, ['p20260311'], 11],
    [20_260_321, ['p20260321', 'again'], 12],
    [20_260_331, ['today'], 10],
  ]);
  expect(completed[2]?.stats.all).toMatchObject({ female: { visits: { product: 1 } }, male: { visits: { cut: 1 } } });
});

it('writes shares and quotients only where there is something to divide by', () => {
  expect([formatPercent(1, 3), formatPercent(0, 5), formatPercent(5, 0)]).toEqual(['33.33%', '0%', '']);
  expect([formatQuotient(12, 2, 1), formatQuotient(0, 0, 1), formatQuotient(1, 0, 2)]).toEqual(['6.0', '', '']);
});
