/*
 * Checks the statistics on appointments, services, calendars and occupancy against one small week
 * whose figures can be worked out by hand. `agendas` holds the visits, and `beforeAll` writes them
 * with a salon, its staff and its opening hours to a test server. The tests then ask for that
 * week, or compare it with the empty one before. They change no visits, so they can share the
 * data; the last one writes a request for an export and reads the mail that follows.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { getCalendarsShardIndex } from '../../src/data/shards';
import type {
  ActivityById,
  AppointmentStats,
  CalendarStats,
  OccupancyStats,
  ServiceStats,
} from '../../src/reports/answers';
import { defaultDatabase, veventsDatabases } from '../database/names';
import { pushId } from '../database/pushIds';
import { startTestServer, type TestServer } from '../server.fake';

let server: TestServer;
let token: string;
const businessId = 'salon';

/** Monday to Sunday. */
const week = { start: Date.parse('2025-03-03T00:00+01:00'), end: Date.parse('2025-03-10T00:00+01:00') - 1 };
/**
 * No visits lie in this week, so comparisons with it have 0 on one side.
 */
const weekBefore = { previousGte: week.start - 7 * 86_400_000, previousLte: week.end - 7 * 86_400_000 };

/** Listed only today, with older visits. */
const tom = pushId();

/**
 * What is given in `more` wins over the defaults. A field set to `undefined` there is gone once
 * stored, as the records pass through JSON.
 */
const step = (day: number, time: string, more: object = {}) => ({
  ...{ s: `2025-03-0${day} ${time}`, d: 60, se: 'cut', p: 3000, cu: { id: 'anna' } },
  ...more,
});
/**
 * Shared by both steps of one package: each carries the same `sq` and the full 5000, which must
 * nevertheless count once.
 */
const parts = { sq: 'first,second', d: 30, seo: 'pack', seop: 5000, p: undefined, cu: { d: true } };
/**
 * By calendar, then by visit. The visit `online` stands under both of its calendars, `lea` and
 * `cabin`.
 */
const agendas: Readonly<Record<string, Readonly<Record<string, object>>>> = {
  lea: {
    online: step(3, '09:00', { ca: 'lea,cabin', cby: 'website' }),
    first: step(3, '10:00', { ...parts, ca: 'lea' }),
    second: step(3, '10:30', { ...parts, ca: 'lea', se: 'wash' }),
    meeting: step(4, '14:00', { ca: 'lea', se: undefined, p: undefined, d: 120 }),
    ill: step(4, '16:00', { ca: 'lea', abs: { code: 'ill' } }),
  },
  [tom]: {
    missed: step(4, '09:00', { ca: tom, h: false }),
    cancelled: step(4, '10:00', { ca: tom, dat: 5 }),
    // Half of it after the salon has closed for lunch.
    late: step(3, '11:30', { ca: tom }),
  },
  cabin: { online: step(3, '09:00', { ca: 'lea,cabin', cby: 'website' }) },
};

beforeAll(async () => {
  vi.spyOn(console, 'log').mockReturnValue();
  server = await startTestServer();
  const user = await server.signIn();
  token = user.token;
  const { database } = server.backEnd;
  // The tested week lies before 2025-03-31, so the former hours apply and not the present ones:
  // Monday to Friday, 09:00 to 12:00 and 14:00 to 18:00. Wednesday the 5th is closed by the
  // exception.
  await database.update(defaultDatabase, '', {
    [`pros_acls/${user.uid}/businesses/${businessId}`]: true,
    [`business_customers/${businessId}/anna`]: { name: 'Anna' },
    [`businesses/${businessId}`]: {
      timeZone: 'Europe/Paris',
      services: { hair: { children: { cut: { name: 'Coupe' } } } },
      openingHours: 'Mo-Su 08:00-20:00',
      formerOpeningHours: { '2025-03-31': 'Mo-Fr 09:00-12:00 14:00-18:00' },
      openingHoursExceptions: { holiday: { from: '2025-03-05' } },
      calendars: {
        cabins: { system: 'resources', sort: 0, children: { cabin: { name: 'Cabin' } } },
        staff: {
          system: 'people',
          sort: 1,
          children: {
            [tom]: { name: 'Tom', sort: 2 },
            // Hired today
            [pushId()]: { name: 'Nina', sort: 4 },
            lea: { name: 'Léa', sort: 1 },
            left: { name: 'Max', sort: 3, deletedAt: Date.parse('2025-03-04T12:00Z') },
          },
        },
      },
    },
  });
  for (const [calendarId, records] of Object.entries(agendas)) {
    const path = `calendar_vevents/${calendarId}`;
    // Agendas are spread over several databases. The shard index starts at 1, the list at 0.
    await database.write(
      veventsDatabases[getCalendarsShardIndex(path) - 1] ?? '',
      path,
      JSON.parse(JSON.stringify(records)),
    );
  }
});
afterAll(() => server.close());

/**
 * The test's own fields come last and so can replace the interval or the week.
 */
const ask = async <Reply>(name: string, request: object = {}): Promise<Reply> =>
  (await server.call(name, { businessId, interval: 'day', ...week, ...request }, token)).reply;

it('counts appointments by day: those who came, and those who did not', async () => {
  const { byWeb, byPeriod } = await ask<AppointmentStats>('getAppointmentStats', { honored: true });
  // The first row counts visits made in the salon, the second those made online. Monday has the
  // package and Tom's late visit in the first and Anna's online one in the second. The meeting,
  // the illness, the missed and the cancelled visit don't count.
  expect(byWeb.map((points) => points.map(({ y }) => y))).toEqual([
    [2, 0, 0, 0, 0, 0, 0],
    [1, 0, 0, 0, 0, 0, 0],
  ]);
  expect(byPeriod.totals).toEqual({ allAppointments: 3, offline: 2, online: 1, onlineRate: expect.closeTo(33.33, 1) });
  const missed = await ask<AppointmentStats>('getAppointmentStats', { honored: false, interval: 'hour' });
  // 08:00 in UTC is 09:00 in Paris, the hour of Tom's missed visit.
  expect(missed.byPeriod.data[Date.parse('2025-03-04T08:00Z')]).toMatchObject({ allAppointments: 1, offline: 1 });
  // The weeks are swapped: the empty one is the current one. From 2 visits to 0 is a change of
  // -100%.
  const compared = await ask<AppointmentStats['byPeriod']>('getAppointmentStatsComparison', {
    ...{ currentGte: weekBefore.previousGte, currentLte: weekBefore.previousLte },
    ...{ previousGte: week.start, previousLte: week.end, honored: true },
  });
  expect(Object.values(compared.data)[0]).toMatchObject({ offline: 0, previousOffline: 2, offlineEvol: -100 });
  // Anna has two kept visits on Monday but is one new customer, counted for the internet.
  expect(await ask('getNewCustomers', { filter: 'count' })).toEqual({ fromInternet: 1, fromCalendar: 0 });
});

// Two people on four days, and one until Tuesday.
const open = 10 * 420;
/**
 * A share in percent. An open day has 180 + 240 = 420 minutes, and the four days are Monday,
 * Tuesday, Thursday and Friday. With Max's two days that makes 10 days of 420 minutes, so 180
 * minutes of work are about 4.29%. Nina, hired today, and the cabin add no open time.
 */
const share = (minutes: number, of: number) => expect.closeTo((100 * minutes) / of, 5);

it('counts a package once, every step as work, and open time only where people were there', async () => {
  const { data, byService } = await ask<ServiceStats>('getServiceStats');
  expect(data).toEqual([
    ['cut', 1, 1],
    ['pack', 1, 0],
  ]);
  // In minutes, despite the name: 60 online, 60 late and 60 missed make 180. A missed visit fills
  // time but earns nothing, so sales are two times 3000. The package adds its two steps of 30
  // minutes to the total of 240.
  expect(byService.data['cut']).toMatchObject({ workingHours: 180, sales: 6000, occupancy: share(180, open) });
  expect(byService.totals).toMatchObject({ allAppointments: 3, workingHours: 240 });

  const calendars = await ask<CalendarStats>('getCalendarStats');
  expect(calendars.data).toEqual([
    ['lea', 2, 1],
    [tom, 1, 0],
    ['cabin', 0, 1],
  ]);
  // One online hour, two steps of 30 minutes and a meeting of 120 make 240. The illness is not
  // work.
  expect(calendars.bySeller.data['lea']).toMatchObject({ workingHours: 240, occupancy: share(240, 4 * 420) });
  // A visit in two calendars is in both rows, and so twice in their sum; its hours and its price are not.
  expect(calendars.bySeller.totals).toMatchObject({ allAppointments: 5, workingHours: 360, sales: 11_000 });

  const ofCut = await ask<ActivityById>('getCalendarStatsComparison', {
    ...{ ...weekBefore, currentGte: week.start, currentLte: week.end, serviceId: 'cut' },
  });
  // The first step of the package also says `cut`, yet its time belongs to the package: Léa is
  // left with her online hour. Tom's 120 minutes are the late visit and the missed one.
  expect(Object.entries(ofCut.data).map(([id, { workingHours }]) => [id, workingHours])).toEqual([
    ['lea', 60],
    [tom, 120],
    ['cabin', 60],
  ]);
  // A rise from 0 can't be put in percent and is told as 0.
  expect(ofCut.data['lea']).toMatchObject({ previousWorkingHours: 0, workingHoursEvol: 0 });
  const ofTom = await ask<ServiceStats>('getServiceStats', { calendarId: tom });
  expect(ofTom.byService.data).toMatchObject({ cut: { allAppointments: 1, occupancy: share(120, 4 * 420) } });
});

it('tells how full each hour of the week was while the salon was open', async () => {
  const { matrix, hours } = await ask<OccupancyStats>('getOccupancyRateStats', { span: 60, calendarId: null });
  // Minutes since midnight, from 540 to 1020. The lunch break keeps its rows, which stay at 0.
  expect(hours).toEqual([9, 10, 11, 12, 13, 14, 15, 16, 17].map((hour) => hour * 60));
  // Each row is an hour, each column a weekday. Three people are there on Monday, so one busy
  // person is 1/3. The late visit fills 11:30 to 12:00, 30 of 180 minutes or 1/6; its second half
  // falls in the break and is left out.
  expect(matrix.map(([monday]) => monday)).toEqual([1 / 3, 1 / 3, 1 / 6, 0, 0, 0, 0, 0, 0]);
  // The missed visit still fills 09:00, the cancelled one leaves 10:00 empty. The meeting fills
  // 14:00 and 15:00, and Max still counts as present on the day he left.
  expect(matrix.map(([, tuesday]) => tuesday)).toEqual([1 / 3, 0, 0, 0, 0, 1 / 3, 1 / 3, 0, 0]);
  const ofTom = await ask<OccupancyStats>('getOccupancyRateStatsComparison', {
    ...{ ...weekBefore, currentGte: week.start, currentLte: week.end, span: 30, calendarId: tom },
  });
  // Nine hours make 18 half hours, and index 5 is 11:30, when Tom alone is asked about and fully
  // busy. Against the empty week before, that is also a gain of 1.
  expect([ofTom.hours.length, ofTom.matrix[5]?.[0], ofTom.previousMatrixPoints?.[5]?.[0]]).toEqual([18, 1, 1]);
});

it('sends the figures that are on screen to those who were chosen', async () => {
  // No function is called here: the record written to the database is itself the request.
  await server.backEnd.database.write(defaultDatabase, `appointments_exports/${businessId}/request`, {
    ...{ emails: ['owner@salon.example', 'books@salon.example'], format: 'csv', periodType: 'byWeek' },
    periodId: '2025-10',
  });
  // The mail goes out some time after the write, so the test keeps looking until it is there.
  const message = await vi.waitFor(() => server.lastMessage(), { interval: 10 });
  expect(message).toContain('To: owner@salon.example, books@salon.example');
  // Cuts the message at the type of the attachment and takes what follows the blank line after its
  // headers, which is the file in base64.
  const [, file = ''] = message.split('text/csv').map((part) => part.split('\r\n\r\n')[1] ?? '');
  const rows = Buffer.from(file, 'base64')
    .toString()
    .split('\r\n')
    .map((row) => row.split(';'));
  // 180 and 360 of 4200 open minutes. The online hour counts once in the 360, though it stands in
  // two calendars.
  const shares = { cut: '4,29', all: '8,57' };
  // Row 0 holds the headings. On each of the two days three people are there, so 180 busy minutes
  // of 1260 are 14,29.
  expect(rows.slice(1, 4)).toEqual([
    ['Total', '2025-10', '3', '2', '1', '33,33', '1', '6', shares.all],
    ['Période', '03/03/2025', '3', '2', '1', '33,33', '0', '3', '14,29'],
    ['Période', '04/03/2025', '0', '0', '0', '0', '1', '3', '14,29'],
  ]);
  // The seven days end at row 8. The package has no name among the salon's services and comes out
  // as not assigned, with 60 of 4200 minutes.
  expect(rows.slice(9, 11)).toEqual([
    ['Prestation', 'Coupe', '2', '1', '1', '50', '1', '3', shares.cut],
    ['Prestation', 'Non attribué', '1', '1', '0', '0', '0', '1', '1,43'],
  ]);
  // The last line break leaves an empty row at the end, which `-1` cuts off.
  expect(rows.slice(11, -1).map(([, name, all]) => [name, all])).toEqual([
    ['Léa', '3'],
    ['Tom', '1'],
    ['Cabin', '1'],
  ]);
});
