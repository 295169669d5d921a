/*
 * Checks the rows built from activity figures: which group an item falls into, what is left out,
 * and how sums and rates of a group are worked out.
 */
import { expect, it } from 'vitest';
import type { ActivityFigures } from '../../reports/answers';
import { appointmentColumns, groupsByCalendar, groupsByService, occupancyColumns, rowsOfGroups } from './activityRows';

/**
 * Spread into each set of figures, so a test names only the values it is about.
 */
const NOTHING = { allAppointments: 0, offlineAppointments: 0, onlineAppointments: 0, onlineRate: 0 };
const done = (figures: Partial<ActivityFigures>): ActivityFigures => ({
  ...NOTHING,
  ...{ occupancy: 0, workingHours: 0, sales: 0 },
  ...figures,
});

it('adds up the services of each set, and leaves out what is no longer offered', () => {
  const data = {
    colour: done({ allAppointments: 4, onlineAppointments: 0, previousAllAppointments: 2, occupancy: 9 }),
    gone: done({ allAppointments: 9 }),
    cut: done({
      ...{ allAppointments: 8, onlineAppointments: 3, previousAllAppointments: 2, previousOnlineAppointments: 2 },
      occupancy: 3,
    }),
  };
  // The set lists cut before colour, but the rows expected below follow the order of the data.
  const hair = { name: 'Hair', children: new Map([...['cut', 'colour'].map((id) => [id, { name: id }] as const)]) };
  const groups = groupsByService(data, [
    ['hair', hair],
    ['nails', { name: 'Nails', children: new Map() }],
  ]);
  const rows = rowsOfGroups(groups, appointmentColumns('totalAppointments', true));
  // Hair adds 4 + 8 = 12 against 2 + 2 = 4 before, which is 200 % more. Its online rate comes from
  // the sums, 3 of 12, and not from averaging 0 and 37.5. The empty set of nails gives no row.
  expect(rows.map(({ name, figures: [all, , , rate] }) => [name, all, rate])).toEqual([
    ['Hair', { value: 12, previous: 4, evolution: 200 }, { value: 25, previous: 50, evolution: -50 }],
    ['colour', { value: 4, previous: 2, evolution: 100 }, expect.objectContaining({ value: 0 })],
    ['cut', { value: 8, previous: 2, evolution: 300 }, { value: 37.5, previous: 100, evolution: -62.5 }],
  ]);
  // They share the time in which the salon is open.
  const rates = rowsOfGroups(groups, occupancyColumns('services', true));
  // For services the rates are added, 9 + 3 = 12, without dividing.
  expect(rates.map(({ figures: [rate] }) => rate?.value)).toEqual([12, 9, 3]);
});

it('tells staff, also who has left, from cabins; the rate of a group is that of its average calendar', () => {
  const data = {
    lea: done({ occupancy: 50, workingHours: 60, sales: 1000 }),
    room: done({ occupancy: 5 }),
    former: done({ occupancy: 70, workingHours: 65, sales: 500 }),
    unknown: done({ occupancy: 15 }),
  };
  const calendars = new Map([
    ['lea', { name: 'Léa', type: 'people' } as const],
    ['former', { name: 'Tom', type: 'people', deletedAt: 5, appHidden: true } as const],
    ['room', { name: 'Lilas', type: 'resources' } as const],
  ]);
  const groups = groupsByCalendar(data, calendars, { people: 'Staff', resources: 'Cabins', unknown: 'Nobody' });
  const rows = rowsOfGroups(groups, occupancyColumns('calendars', false));
  // Staff average (50 + 70) / 2 = 60, while hours and sales are added. The id "unknown" has no
  // calendar, so it stands among the cabins as Nobody: (5 + 15) / 2 = 10.
  expect(rows.map(({ name, figures }) => [name, ...figures.map(({ value }) => value)])).toEqual([
    ['Staff', 60, 125, 1500],
    ['Léa', 50, 60, 1000],
    ['Tom', 70, 65, 500],
    ['Cabins', 10, 0, 0],
    ['Lilas', 5, 0, 0],
    ['Nobody', 15, 0, 0],
  ]);
});
