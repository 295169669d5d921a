/*
 * Sends the requests of the calendar's forms through the real side effects and Firebase client to
 * a local test server, then reads the outcome from the store's selectors, the database or the sent
 * mails. One server, client and store are set up once and shared, so the tests tell their visits
 * apart by a comment that changes with each test. Tests of lost connections switch the client's
 * databases off, write to the server's database as a colleague would, and bring the databases
 * back, sometimes one later than the others, to fix the order in which edits arrive.
 */
import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { getApps } from 'firebase/app';
import { inMemoryPersistence } from 'firebase/auth';
import { getDatabase, goOffline, goOnline } from 'firebase/database';
import { DateTime } from 'luxon';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { placeOfVisits } from '../../server/database/names';
import { startTestServer, type TestServer } from '../../server/server.fake';
import { attendancesOfCell, veventsOfCell } from '../agenda/selectors';
import { env } from '../core/environment';
import { appLoadedStateChanged, currentBusinessChanged } from '../core/globalUI/state';
import { customersSideEffects } from '../customers/sideEffects';
import { customerHasBeenAddedOrUpdated } from '../customers/state';
import * as accounts from '../data/accounts';
import * as operations from '../data/database';
import { FirebaseEmitter } from '../data/events';
import * as monitors from '../data/monitors';
import { formatDate, setTimeZone } from '../helpers/dates';
import { below } from '../helpers/records';
import { BVFirebaseManager } from '../platform/firebase/BVFirebaseManager';
import { FirebaseClient } from '../platform/firebase/client';
import { Connection } from '../platform/firebase/connection';
import type { Stored } from '../platform/firebase/protocol';
import { serve } from '../platform/firebase/serve';
import { readSettings, type Settings, withHost } from '../platform/settings';
import { startStore } from '../shell/store.fake';
import {
  createBinding,
  createVevent,
  deleteVevent,
  updateBinding,
  updateVevent,
  updateVeventHonoredStatus,
  veventsWereReplaced,
} from './actions';
import { fetchCancelledVevents, reactivate } from './admin/cancelled';
import { requestOf } from './edits';
import { movedByDays } from './floatingTime';
import { followCalendars } from './loading';
import { overtakenRequestsSideEffects, requestWasOvertaken } from './overtaken';
import {
  type BindingRequest,
  RRULE_UPDATE_ALL,
  RRULE_UPDATE_FUTURE,
  RRULE_UPDATE_INSTANCE,
  RRULE_UPDATE_KEEP_INSTANCE,
  type RruleUpdateType,
  type SavedStep,
  type VeventRequest,
} from './requests';
import { formRuleOf } from './series';
import { calendarSideEffects } from './sideEffects';
import { bindingsSelector, recurringBindingsSelector, recurringVeventsSelector, veventsSelector } from './state';

/** What the forms ask for, up to the database and back into the store. */

vi.mock('../platform/settings', { spy: true });
vi.mock('../data/thisWindow', () => ({ windowName: async () => 'tablet-0' }));
vi.mock('../core/environment', () => ({ env: { lambdasEndpoint: '' }, waitEnvToBeDefined: async () => 'LAB' }));
// Vitest hoists vi.mock above the imports, so the list is declared inside the factory and not
// beside the other variables. Each change receives the list as the last one left it and returns
// the new one. It lives as long as this module, so requests that are waiting stay readable from
// one step of a test to the next.
vi.mock('../core/localSettings', () => {
  let kept: unknown[] = [];
  return {
    readOfflineSafe: async () => kept,
    changeOfflineSafe: async (change: (list: unknown[]) => unknown[]) => {
      kept = change(kept);
      return kept;
    },
  };
});

const database = { ...accounts, ...monitors, ...operations, FirebaseEmitter };

/**
 * These are filled in by beforeAll, after the module body has run. Whatever is evaluated while the
 * tests are being collected, such as the table of an it.each, has to wrap them in functions to get
 * the final ids.
 */
let server: TestServer;
let settings: Settings;
let client: FirebaseClient;
let store: ReturnType<typeof startStore>;
let businessId = '';
let lea = '';
let max = '';
let tom = '';

/** Where many tests run at once, other databases take their time. */
const soon = (check: () => unknown) => vi.waitFor(check);

/**
 * Makes a promise of a request: it resolves when the action calls onSucceed and rejects with
 * whatever onFailed receives. Tests can so await an edit or expect its refusal by the text of the
 * error. Success without a network means that the request was accepted on this tablet, not that
 * the server has it.
 */
const ask = <Payload extends object>(
  creator: (payload: Payload & { onSucceed: () => void; onFailed: (error: unknown) => void }) => {
    type: string;
    payload: unknown;
  },
  payload: Payload,
) =>
  new Promise<void>((resolve, onFailed) => {
    // Without a connection the store hears of it a moment later, and a busy machine can take itself for cut off.
    const onSucceed = () => setTimeout(resolve);
    store.dispatch(creator({ ...payload, onSucceed, onFailed }));
  });

// The order counts. The settings are replaced before the client is built from them, and the store
// listens to Firebase events before anybody signs in, because the waits further down poll the
// store for what these events bring. The calendars can be followed only once the salon and its
// staff are known.
beforeAll(async () => {
  server = await startTestServer();
  const page = new URL(server.address);
  settings = withHost(await (await fetch(new URL('settings.json', page))).json(), page);
  vi.mocked(readSettings).mockResolvedValue(settings);
  BVFirebaseManager.startWith(async (receive) =>
    serve(async (tell) => {
      // The client runs in this process instead of a worker or another window. The name given last
      // is the one by which connect finds the Firebase app again, so both have to change together.
      // The login is kept in memory and ends with the run.
      client = new FirebaseClient(settings, inMemoryPersistence, tell, 'tablet');
      return client;
    }, receive),
  );
  Object.assign(env, { lambdasEndpoint: `${server.address}/functions/` });
  store = startStore(calendarSideEffects, customersSideEffects, overtakenRequestsSideEffects);
  // Bridges the emitter to the store: what Firebase reports becomes an ordinary action. Without it
  // no visit, login or salon would reach the selectors, and the waits below would run out of time.
  database.FirebaseEmitter.addListener('FIREBASE_EVENT', (event: { type: string; payload: Stored }) =>
    store.dispatch(event),
  );
  await database.monitorAuth();
  await database.monitorPresence();
  await database.authWithEmailAndPassword(server.demo.email, server.demo.password);
  // waitFor tries again as long as its callback throws or rejects. Rejecting while nobody is
  // signed in therefore means "ask again", and the first uid that is found ends the wait and
  // becomes its result. The salon is awaited in the same way.
  const uid = await vi.waitFor(() => store.getState().auth.currentPro?.uid ?? Promise.reject(new Error('Nobody')));
  [businessId = ''] = Object.keys((await database.fetch(`pros_acls/${uid}`)).businesses);
  store.dispatch(currentBusinessChanged({ businessId }));
  await database.monitorBusiness(businessId);
  const business = await vi.waitFor(
    () => store.getState().businesses.get(businessId) ?? Promise.reject(new Error('No salon')),
  );
  setTimeZone(business.timeZone);
  const staff = Object.values(business.originalCalendars).find(({ system }) => system === 'people')?.children ?? {};
  [lea = ''] = Object.keys(staff);
  // Whose visits lie in another database.
  max = Object.keys(staff).find((id) => placeOfVisits(id) !== placeOfVisits(lea)) ?? '';
  // The first person who is neither Léa nor Max. Which database holds his visits is not settled
  // here, so tests with Tom must not count on it being a third one.
  tom = Object.keys(staff).find((id) => ![lea, max].includes(id)) ?? '';
  // Followed from 2020 on, so that the dates of next day and those of 2031 both arrive in the
  // store without loading anything more.
  await followCalendars({ calendarIds: [lea, max, tom], from: '2020-01-01', hasTimeClock: true });
  store.dispatch(appLoadedStateChanged({ hasLoaded: true }));
});

// Taken down from the top: first the store, which would still react to events, then the client,
// and the server that it talks to last.
afterAll(async () => {
  store.stop();
  await client.close();
  await server.close();
});

// A Friday on which the salon has no visits yet
const monday = '2031-03-03';
const friday = '2031-03-07';
/**
 * Counts whole weeks from a day: week(2) is 2031-03-21, week(1, monday) is 2031-03-10. The slice
 * keeps the ten characters of the date.
 */
const week = (count: number, day = friday) => movedByDays(day, 7 * count).slice(0, 10);

/**
 * Asks the same selector as the agenda for one calendar on one day, so dates of a series appear
 * beside single visits, while cancelled ones do not. The comment leaves out what other tests have
 * put on that day, which is why visits made here must keep the note.
 */
const shown = (day: string, calendarId = lea) =>
  veventsOfCell(store.getState(), { calendarId, day }).filter(({ comment }) => comment === note);
const times = (day: string, calendarId = lea) => shown(day, calendarId).map(({ start }) => start.slice(11));

/** Takes the tablet off the network, or back to it, for all databases but one. */
function connect(change: typeof goOffline, except?: string) {
  // The app is looked up by name and each database by its address, the main one and those of the
  // visits. A database named as the exception is not touched: it stays as it was, so going online
  // in two calls makes it come back later than the rest.
  const app = getApps().find(({ name }) => name === 'tablet');
  const { url, default: main, vevents } = settings.databases;
  for (const name of app ? [main, ...vevents] : []) {
    if (name !== except) change(getDatabase(app, url.replace('{name}', name)));
  }
}

/** Another tablet writes a step of Léa's. */
function writeElsewhere(id: string, changes: object, calendarId = lea) {
  // Bypasses the tablet, so it works while the tablet is offline. The record is read from Léa's
  // copy even when it is written to another calendar; call it for the other calendar first if
  // Léa's copy is going to differ. The fresh uat makes the step differ from what the tablet has
  // seen, unless the changes bring a uat themselves.
  const tree = server.backEnd.database;
  const path = (of: string) => `calendar_vevents/${of}/${id}`;
  const step = { ...Object(tree.read(placeOfVisits(lea), path(lea))), uat: Date.now(), ...changes };
  return tree.write(placeOfVisits(calendarId), path(calendarId), step);
}

/** Resolves when others were faster with what this tablet has written. */
const nextRefusal = (onRefusal = () => {}) =>
  new Promise<void>((resolve) => {
    // Has to be called before the network returns, or the event could pass unheard. The callback
    // runs inside the event, before the promise resolves, so a test can cut the connection at the
    // very moment of the refusal. The listener takes itself off, and a second refusal goes
    // unnoticed.
    const listener = database.FirebaseEmitter.addListener('FIREBASE_EVENT', ({ type }: { type: string }) => {
      if (type !== requestWasOvertaken.type) return;
      onRefusal();
      listener.remove();
      resolve();
    });
  });

let note = '';
// The id of the task differs between tests, the rows of an it.each included. Helpers read the note
// when they are called, so it must be set before a test makes its first visit.
beforeEach(({ task }) => {
  note = task.id;
});

/**
 * The usual visit has two steps: 10:00 to 10:30 with Léa, then, after a pause of 10 minutes, 10:40
 * to 11:00 with Léa and Max. Hence the expected times are 10:00 and 10:40 for Léa and 10:40 for
 * Max, and each whole visit counts as two entries on Léa's day.
 */
const visit = (changes: Partial<VeventRequest> = {}): VeventRequest => ({
  start: `${friday} 10:00`,
  steps: [
    { duration: 30, calendars: [lea] },
    { duration: 20, offset: 10, calendars: [lea, max] },
  ],
  comment: note,
  ...changes,
});

/** What the form loads when a date is tapped, and the request that it would send at once. */
function opened(day: string) {
  // The first step found on Léa's calendar names all steps in its sequence, so one entry is enough
  // to open the visit. It follows that a visit without a step for Léa cannot be opened this way.
  // Ids missing from the store are dropped by the flatMaps.
  const [item] = shown(day);
  if (!item) throw new Error(`Nothing on ${day}`);
  const ids = item.sequence.split(',');
  const state = store.getState();
  const series = ids.flatMap((id) => recurringVeventsSelector(state).get(id) ?? []);
  const singles = ids.flatMap((id) => veventsSelector(state).get(id) ?? []);
  // For a date of a series the stored steps know the start of the whole series, so the start is
  // replaced by that of the tapped date. The rule is turned back into the shape that a form has; a
  // single visit gets null.
  const loaded: VeventRequest = {
    ...requestOf(item.recurringVeventId ? series : singles),
    start: item.start,
    rrule: series[0] ? formRuleOf(series[0].rrule) : null,
  };
  // The loaded request travels along with the changed one. By comparing the two, an edit can tell
  // which fields this person has touched and leave the others as they stand by then.
  return {
    loaded,
    veventId: item.recurringVeventId ?? item.id,
    initialSequence: ids,
    initialOccurence: item.recurringVeventId ? item.start : null,
  };
}

/**
 * Sends the form with only the given fields altered. A form that was opened earlier can be sent
 * late on purpose, which is how these tests let two people work on the same visit.
 */
const edit = (form: ReturnType<typeof opened>, changes: Partial<VeventRequest>, rruleUpdateType?: RruleUpdateType) =>
  ask(updateVevent, { ...form, vevent: { ...form.loaded, ...changes }, rruleUpdateType });

const weekly = { freq: 'WEEKLY', byDay: ['FR'] } as const;

it('a new visit stands on its calendars, with its customer, the reminder and a message', async () => {
  const tomorrow = formatDate(DateTime.now().plus({ days: 1 }), 'isoDay');
  const customer = { name: 'Zoé Essai', email: 'zoe@client.example' };
  await ask(createVevent, { vevent: visit({ start: `${tomorrow} 05:00`, customer }) });
  const [first] = shown(tomorrow);
  // The first step ends at 05:30, the pause makes the second start at 05:40, and only that one is
  // on Max's calendar.
  expect([times(tomorrow), times(tomorrow, max)]).toEqual([['05:00', '05:40'], ['05:40']]);
  const id = first?.customer?.id ?? '';
  const [a = '', b = ''] = first?.sequence.split(',') ?? [];
  expect(await database.fetch(`business_customers/${businessId}/${id}`)).toMatchObject({
    name: 'Zoé Essai',
    vevents: { [a]: lea, [b]: `${lea},${max}` },
  });
  // The customer's copy has the whole sequence as its key, not the id of a step. It is written
  // after the request has succeeded, so it has to be waited for, here and when it disappears.
  const copy = `user_vevents/${id}/${first?.sequence}`;
  await soon(async () => expect(await database.fetch(`${copy}/start`)).toBe(`${tomorrow} 05:00`));
  await vi.waitFor(async () => expect(await server.lastMessage()).toContain('zoe@client.example'));

  // The form is opened before the visit is deleted and sent afterwards. The edit must be refused
  // instead of bringing the visit back, and the store still holds the record with its deletedAt
  // although the agenda does not show it.
  const form = opened(tomorrow);
  await ask(deleteVevent, form);
  expect(times(tomorrow)).toEqual([]);
  expect(await database.fetch(`business_customers/${businessId}/${id}/vevents`)).toBeNull();
  await soon(async () => expect(await database.fetch(copy)).toBeNull());
  await expect(edit(form, { comment: 'Late' })).rejects.toThrow('deleted meanwhile');
  expect(veventsSelector(store.getState()).get(a)?.deletedAt).toBeTruthy();
});

it('a cancelled visit is put back in its place, with its customer', async () => {
  await ask(createVevent, { vevent: visit({ customer: { name: 'Anna Retour' } }) });
  const { veventId, initialSequence } = opened(friday);
  const links = async () =>
    Object.keys((await database.fetch(`business_customers/${businessId}/${customerId}/vevents`)) ?? {});
  const customerId = shown(friday)[0]?.customer?.id;
  await ask(deleteVevent, { veventId, initialSequence });
  expect([times(friday), await links()]).toEqual([[], []]);
  // The name changes while the visit lies in the bin. It has to come back with the customer's
  // present name, not with the one stored in its steps.
  await database.persist(`business_customers/${businessId}/${customerId}/name`, 'Anna Mariée');

  const cancelled = async () =>
    (await fetchCancelledVevents(businessId, [lea, max])).find(({ sequence }) => sequence === initialSequence.join());
  const found = await cancelled();
  expect(found?.steps.map(({ id }) => id)).toEqual(initialSequence);
  if (found) await reactivate(found, businessId);
  expect([times(friday), times(friday, max), await links()]).toEqual([['10:00', '10:40'], ['10:40'], initialSequence]);
  expect(shown(friday).map(({ customer }) => customer?.name)).toEqual(['Anna Mariée', 'Anna Mariée']);
  expect(await cancelled()).toBeUndefined();

  // A service that was taken off before stands for itself.
  const [, part = ''] = initialSequence;
  // The step taken off keeps the old sequence of two ids, while the remaining step is written with
  // a sequence of its own id alone. So the search by the old sequence finds just the part that was
  // taken off, and once reactivated its sequence names nothing but itself.
  await edit(opened(friday), { steps: opened(friday).loaded.steps.slice(0, 1) });
  await ask(deleteVevent, opened(friday));
  const takenOff = await cancelled();
  if (takenOff) await reactivate(takenOff, businessId);
  expect(shown(friday).map(({ id, sequence }) => [id, sequence])).toEqual([[part, part]]);
});

it('two people change one visit, and both changes count', async () => {
  await ask(createVevent, { vevent: visit({ customer: { name: 'Anna' } }) });
  // Both forms hold the visit as it was at first. The second one differs from its loaded state in
  // the title alone, so the new day, time and customer name of the first edit must survive it.
  const [mine, theirs] = [opened(friday), opened(friday)];
  const customer = { ...mine.loaded.customer, name: 'Anna Mariée' };
  await edit(mine, { start: `${week(1)} 15:00`, customer });
  store.dispatch(customerHasBeenAddedOrUpdated({ businessId, customerId: customer.id ?? '', customer }));
  await edit(theirs, { title: 'Mariage' });
  expect(times(friday)).toEqual([]);
  expect(shown(week(1)).map(({ start, title, ...of }) => [start.slice(11), title, of.customer?.name])).toEqual([
    ['15:00', 'Mariage', 'Anna Mariée'],
    ['15:40', 'Mariage', 'Anna Mariée'],
  ]);
});

// Twelve visits, one a week, each for another mixture of an own edit made offline and a
// colleague's change made meanwhile. Some of the own edits build on earlier ones that are still
// unsent, so the whole chain has to be carried over or given up, not just its last link.
it('what was asked for without a network is done to what others have made of the visits meanwhile', async () => {
  const days = Array.from({ length: 12 }, (_, n) => week(n));
  const [longer = '', moved = '', deleted = '', extended = '', removed = '', given = '', pasted = '', cutByBoth = ''] =
    days;
  const givenAndCut = days.slice(8, 10);
  const [givenAndDeleted = '', cutTwice = ''] = days.slice(10);
  const steps = [{ duration: 30, calendars: [lea] }];
  const customer = { name: 'Anna Ajout' };
  for (const day of days) await ask(createVevent, { vevent: visit({ start: `${day} 10:00`, steps, customer }) });
  // Opened while everybody agrees. The forms keep the ids and values from before the
  // disconnection, whatever happens to the visits afterwards.
  const forms = Object.fromEntries(days.map((day) => [day, opened(day)]));
  const mine = (day: string) => forms[day] ?? opened(day);
  const theirs = (day: string, changes: object, calendarId = lea) =>
    writeElsewhere(mine(day).veventId, changes, calendarId);

  const passed = store.passed.length;
  connect(goOffline);
  for (const day of [longer, moved, deleted]) await edit(mine(day), { title: 'Mariage' });
  const added = [lea, max].map((calendarId) => ({ duration: 15, calendars: [calendarId] }));
  // Two steps of 15 minutes join the one of 30, the first with Léa and the second with Max, so
  // Léa's day shows two entries. Changing the customer next makes a second request that depends on
  // the first, and both are going to fail when the visit turns out to be deleted.
  await edit(mine(extended), { steps: [...mine(extended).loaded.steps, ...added] });
  await soon(() => expect(shown(extended)).toHaveLength(2));
  await edit(opened(extended), { customer: { name: 'Zoé Ajout' } });
  await ask(deleteVevent, mine(removed));
  const give = async (day: string, calendarId: string) => {
    await edit(mine(day), { steps: mine(day).loaded.steps.map((step) => ({ ...step, calendars: [calendarId] })) });
    await soon(() => expect(times(day, calendarId)).toEqual(['10:00']));
  };
  for (const day of [given, givenAndDeleted]) await give(day, max);
  await edit(mine(given), { title: 'Mariage' });
  for (const day of givenAndCut) await give(day, tom);
  // Pastes a visit of one step at 15:00 and names the sequence it was cut from. By default that is
  // the sequence from before the disconnection; cutTwice passes the one that its first paste has
  // produced, so that its second cut refers to a visit the server has not seen.
  const cutAndPaste = (day: string, { initialSequence: sequence } = mine(day), time = '15:00') =>
    ask(createVevent, {
      vevent: visit({ start: `${day} ${time}`, steps }),
      pastedFrom: { sequence, isRecurring: false },
    });
  for (const day of [pasted, cutByBoth, cutTwice, ...givenAndCut]) await cutAndPaste(day);
  await soon(() => expect(times(cutTwice)).toEqual(['15:00']));
  await cutAndPaste(cutTwice, opened(cutTwice), '16:00');
  await theirs(longer, { d: 70 });
  // A colleague moves these two to Max, which takes a write on both calendars. Max's comes first,
  // because each write starts from Léa's copy as it is then.
  for (const day of [moved, ...givenAndCut.slice(1)]) {
    await theirs(day, { ca: max, rf: lea }, max);
    await theirs(day, { ca: max, rf: lea });
  }
  for (const day of [deleted, extended, cutByBoth, cutTwice, givenAndDeleted]) await theirs(day, { dat: Date.now() });
  for (const day of [pasted, removed, given, ...givenAndCut.slice(0, 1)]) await theirs(day, { d: 70 });
  // All databases but Max's return first and have 1.5 seconds to answer. A visit whose records lie
  // in both is so accepted or refused in one place while the other is still silent.
  connect(goOnline, placeOfVisits(max));
  await new Promise((resolve) => setTimeout(resolve, 1500));
  connect(goOnline);

  const remaining = () =>
    days.map((day) =>
      [lea, max, tom].map((calendarId) =>
        shown(day, calendarId).map(({ start, duration, title = '' }) => `${start.slice(11)} ${duration} ${title}`),
      ),
    );
  // In the order of the days: the colleague's 70 minutes meet the own title, and the moved visit
  // gets the title at Max's. What was deleted on either side stays away. The visit given to Max
  // keeps the 70 minutes there. Cut visits stand at 15:00 with the 30 minutes of the pasted
  // request, unless the colleague had deleted them; then nothing is left of the paste, not even of
  // the one cut twice.
  await vi.waitFor(
    () =>
      expect(remaining()).toEqual([
        [['10:00 70 Mariage'], [], []],
        [[], ['10:00 30 Mariage'], []],
        [[], [], []],
        [[], [], []],
        [[], [], []],
        [[], ['10:00 70 Mariage'], []],
        [['15:00 30 '], [], []],
        [[], [], []],
        [['15:00 30 '], [], []],
        [['15:00 30 '], [], []],
        [[], [], []],
        [[], [], []],
      ]),
    { interval: 50 },
  );
  // One notice for each request that could not be made good. The extended visit on 28/03 appears
  // twice, for its steps and for its customer, and the one cut twice once, with its last time,
  // 16:00. The visit deleted on this tablet raises none. Sorting goes by text, so 23/05 stands
  // before 25/04.
  const told = store.passed.slice(passed).filter(({ payload }) => Object(payload).title === 'calendar/visitIsGone');
  const which = told.map(({ payload }) => Object(payload).bodyArgs.visit);
  expect(which.sort()).toEqual([
    'Anna Ajout, ven. 16/05 10:00',
    'Anna Ajout, ven. 21/03 10:00',
    'Anna Ajout, ven. 28/03 10:00',
    'Anna Ajout, ven. 28/03 10:00',
    'ven. 23/05 16:00',
    'ven. 25/04 15:00',
  ]);
  await expect(cutAndPaste(cutByBoth)).rejects.toThrow('deleted meanwhile');
  // Looks up the visit's first customer and the one that the refused edit had created. Neither
  // file may still point to the deleted visit, so exactly two empty lists are expected.
  const lists = async () => {
    const customers = Object.entries(await database.fetch(`business_customers/${businessId}`));
    const concerned = customers.filter(([id, file]) => {
      return id === mine(extended).loaded.customer?.id || Object(file).name === 'Zoé Ajout';
    });
    return concerned.map(([, file]) => Object.keys(Object(file).vevents ?? {}));
  };
  await vi.waitFor(async () => expect(await lists()).toEqual([[], []]));
});

it.each([
  ['given to a colleague, whose database comes back first', () => [lea], () => ({ calendars: [max] }), () => lea],
  ['given to a colleague, whose database comes back last', () => [lea], () => ({ calendars: [max] }), () => max],
  ['made longer still, with two people in it', () => [lea, max], () => ({ duration: 90 }), () => lea],
])('without a network a visit is made longer and then %s', async (_, people, second, late) => {
  // The middle arguments are functions because Léa and Max have no ids yet when the table is read.
  // The last one names the person whose database is left offline longest.
  await ask(createVevent, { vevent: visit({ steps: [{ duration: 30, calendars: people() }] }) });
  const change = (changes: Partial<SavedStep>) =>
    edit(opened(friday), { steps: opened(friday).loaded.steps.map((step) => ({ ...step, ...changes })) });
  const passed = store.passed.length;
  const comeBack = vi.spyOn(Connection.prototype, 'comeBack').mockReturnValue(undefined);
  connect(goOffline);
  await change({ duration: 70 });
  await soon(() => expect(shown(friday)).toMatchObject([{ duration: 70 }]));
  await change(second());
  // During this second one database receives both edits while the other has received neither. The
  // second edit must still be recognised as following the first, although its predecessor has not
  // arrived everywhere.
  connect(goOnline, placeOfVisits(late()));
  await new Promise((resolve) => setTimeout(resolve, 1000));
  comeBack.mockRestore();
  connect(goOnline);
  // No visit has this id. The answer only shows that the late database is reachable again, so that
  // the comparison below does not come too early.
  await soon(() => database.fetchVevent('none', late()));
  // The later edit wins where both set a field: the first two rows end with 70 minutes at Max's
  // and nothing at Léa's, the third with 90 minutes at both. An own edit that is still on its way
  // must not count as somebody else's, hence no refusal at the end.
  const wanted: Partial<SavedStep> = { duration: 70, ...second() };
  const standing = [lea, max].map((id) => shown(friday, id).map(({ duration }) => duration));
  expect(standing).toEqual(
    [lea, max].map((id) => ((wanted.calendars ?? people()).includes(id) ? [wanted.duration] : [])),
  );
  expect(store.types().slice(passed)).not.toContain(requestWasOvertaken.type);
});

it('a sale without a network makes no own edit late, and what a colleague has changed meanwhile still counts', async () => {
  const [given, deleted, shared] = [friday, week(1), week(2)];
  const days = [given, deleted, shared];
  const steps = [lea, max].map((calendarId) => ({ duration: 30, calendars: [calendarId] }));
  for (const day of days) await ask(createVevent, { vevent: visit({ start: `${day} 10:00`, steps }) });
  // Collects the steps from all three calendars and notes where each was found, because one step
  // may appear on several and every copy has to be marked.
  const items = (day: string) => [lea, max, tom].flatMap((on) => shown(day, on).map((item) => ({ ...item, on })));
  /** As a sale and its cancellation do it. */
  const mark = (day: string, values: object) => {
    // All copies are changed in a single write from the root, each with a new uat. This goes past
    // the forms, so the edits queued before it must not take these marks for a colleague's change.
    const marks = items(day).map(({ on, id }) => below(`calendar_vevents/${on}/${id}`, { ...values, uat: Date.now() }));
    return database.persist('/', Object.assign({}, ...marks));
  };
  const r = { periodId: 'today', id: 'receipt' };
  const { veventId } = opened(shared);
  const passed = store.passed.length;
  const comeBack = vi.spyOn(Connection.prototype, 'comeBack').mockReturnValue(undefined);
  connect(goOffline);
  await writeElsewhere(veventId, { t: 'Mariage' });
  // Léa's step goes to Tom, while Max keeps his. In the next visit Max's step is dropped, and the
  // third one moves as a whole, so two, one and two entries are left.
  const givenSteps = opened(given).loaded.steps.map((step, n) => (n === 0 ? { ...step, calendars: [tom] } : step));
  await edit(opened(given), { steps: givenSteps });
  await edit(opened(deleted), { steps: opened(deleted).loaded.steps.slice(0, 1) });
  await edit(opened(shared), { start: `${shared} 15:00` });
  await soon(() => expect(days.map((day) => items(day).length)).toEqual([2, 1, 2]));
  for (const day of days) await mark(day, { r });
  await mark(deleted, { r: null, cr: r.id });
  await ask(deleteVevent, opened(deleted));
  // One database has all of it before another one has anything.
  connect(goOnline, placeOfVisits(lea));
  await new Promise((resolve) => setTimeout(resolve, 1000));
  comeBack.mockRestore();
  connect(goOnline);

  const standing = () =>
    days.map((day) => items(day).map(({ on, start, title, receipt }) => [on, start.slice(11), title, receipt?.id]));
  // The colleague wrote the title on Léa's step alone, yet both steps must have it, at 15:00 and
  // 15:30, together with the receipt. Moving the visit and keeping the title at once shows that
  // the edit was made anew on top of the colleague's.
  await soon(() =>
    expect(standing()).toEqual([
      [
        [max, '10:30', undefined, 'receipt'],
        [tom, '10:00', undefined, 'receipt'],
      ],
      [],
      [
        [lea, '15:00', 'Mariage', 'receipt'],
        [max, '15:30', 'Mariage', 'receipt'],
      ],
    ]),
  );
  // Just the visit that a colleague has touched may be refused. The Set is there because its
  // request can be refused more than once.
  const overtaken = store.passed.slice(passed).filter(({ type }) => type === requestWasOvertaken.type);
  const which = overtaken.map(({ payload }) => Object(payload).request.payload.veventId);
  expect([...new Set(which)]).toEqual([veventId]);
});

it('what a colleague cashes or notes while a tablet without a network moves it is neither lost nor unpaid', async () => {
  // Week 3 is left free on purpose: the series that begins in week 1 has to show there with no
  // other visit beside it.
  const [cashed, repeated, noted, deleted] = [friday, week(1), week(2), week(4)];
  const steps = [{ duration: 30, calendars: [lea] }];
  const days = [cashed, repeated, noted, deleted];
  for (const day of days) {
    const paymentMethod = day === cashed ? 'pm' : null;
    await ask(createVevent, { vevent: visit({ start: `${day} 10:00`, steps, paymentMethod }) });
  }
  const forms = days.map(opened);
  const cutAndPaste = (day: string) =>
    ask(createVevent, {
      vevent: visit({ start: `${day} 15:00`, steps }),
      pastedFrom: { sequence: opened(day).initialSequence, isRecurring: false },
    });
  const passed = store.passed.length;
  connect(goOffline);
  // Cut once more, they stand under other ids.
  for (const day of [cashed, noted, cashed, noted]) {
    await cutAndPaste(day);
    await soon(() => expect(times(day)).toEqual(['15:00']));
  }
  await edit(opened(repeated), { rrule: weekly });
  await ask(deleteVevent, opened(deleted));
  const receipt = { periodId: 'today', id: 'receipt' };
  // In the order of the days: the first, second and fourth visit are cashed, the third gets a
  // title.
  const changes = [{ r: receipt }, { r: receipt }, { t: 'Mariage' }, { r: receipt }];
  for (const [index, { veventId }] of forms.entries()) await writeElsewhere(veventId, changes[index] ?? {});
  connect(goOnline);

  const standing = (day: string) =>
    shown(day).map((one) => [one.start.slice(11), one.title, one.receipt?.id, Boolean(one.recurringVeventId)]);
  // The cashed visits stand at 10:00 again or still, as single ones. The series leaves out the
  // cashed date in week 1 but appears in weeks 2, 3 and 4, there also beside a visit. The title
  // written on the original has moved on to the pasted visit at 15:00.
  await soon(() =>
    expect([...days, week(3)].map(standing)).toEqual([
      [['10:00', undefined, 'receipt', false]],
      [['10:00', undefined, 'receipt', false]],
      [
        ['10:00', undefined, undefined, true],
        ['15:00', 'Mariage', undefined, false],
      ],
      [
        ['10:00', undefined, 'receipt', false],
        ['10:00', undefined, undefined, true],
      ],
      [['10:00', undefined, undefined, true]],
    ]),
  );
  const told = store.passed.slice(passed).map(({ payload }) => Object(payload).title);
  expect(told.filter((title) => title === 'pos/validation/visitIsCashed')).toHaveLength(2);
  // What was taken back leaves the card with the visit that is paid.
  const bin = (await fetchCancelledVevents(businessId, [lea])).flatMap((each) => each.steps);
  // Two, as the visit was cut twice and each paste made a record of its own.
  const taken = bin.filter(({ start }) => start === `${cashed} 15:00`);
  expect(taken.map(({ paymentMethod }) => paymentMethod ?? null)).toEqual([null, null]);
  // With a network, too, it stays, and the series goes on beside it.
  await expect(cutAndPaste(cashed)).rejects.toThrow('cashed meanwhile');
  await edit(opened(cashed), { rrule: { ...weekly, count: 2 } });
  // The numbers are places in a row of standing: 2 is the id of the receipt, 3 tells a date of a
  // series. With a count of 2 the new series covers weeks 0 and 1. In week 0 the cashed visit
  // stands for its date, in week 1 the second date shows next to the visit cashed there.
  expect([standing(cashed), standing(repeated)]).toMatchObject([[{ 2: 'receipt' }], [{ 3: false }, { 3: true }]]);
  // Of a form that was open meanwhile only the note counts.
  const form = forms[3] ?? opened(deleted);
  // One request with two fates: the title is saved, the price of 6500 is not, and the error is
  // still reported. A paid visit must not change what was paid for.
  const dearer = form.loaded.steps.map((step) => ({ ...step, price: 6500 }));
  await expect(edit(form, { title: 'Mariage', steps: dearer })).rejects.toThrow('cashed meanwhile');
  const [paid] = shown(deleted);
  expect([paid?.title, paid?.price, paid?.receipt]).toEqual(['Mariage', undefined, receipt]);
});

it('what was moved once more, while a refused edit waits for the network, stands where it was moved to last', async () => {
  await ask(createVevent, { vevent: visit({ start: `${friday} 17:00`, steps: [{ duration: 30, calendars: [lea] }] }) });
  connect(goOffline);
  await edit(opened(friday), { start: `${friday} 18:00`, honored: true });
  await writeElsewhere(opened(friday).veventId, { t: 'Mariage' });
  // The network is there for a moment.
  const isRefused = nextRefusal(() => connect(goOffline));
  // At the refusal the callback cuts the network again, so the first edit is known to be refused
  // but cannot be repeated yet. Until then the store shows what the server has: 17:00 and the
  // colleague's title.
  connect(goOnline);
  await isRefused;
  await soon(() => expect(shown(friday)).toMatchObject([{ start: `${friday} 17:00`, title: 'Mariage' }]));
  await edit(opened(friday), { start: `${friday} 09:00` });
  connect(goOnline);
  // The waiting edit asked for 18:00 and honored, the later one for 09:00. Repeating the first
  // must add honored without undoing the later time.
  const standing = { start: `${friday} 09:00`, title: 'Mariage', honored: true };
  await soon(() => expect(shown(friday)).toMatchObject([standing]));
});

it('what others were faster to cut is taken back, also when the network is lost before they can be asked', async () => {
  const steps = [{ duration: 30, calendars: [lea] }];
  await ask(createVevent, { vevent: visit({ steps }) });
  const { veventId, initialSequence: sequence } = opened(friday);
  connect(goOffline);
  const pastedFrom = { sequence, isRecurring: false };
  await ask(createVevent, { vevent: visit({ start: `${friday} 15:00`, steps }), pastedFrom });
  await writeElsewhere(veventId, { dat: Date.now() });
  const isRefused = nextRefusal();
  connect(goOnline);
  await isRefused;
  // By then all databases have answered, and the request is about to be made anew.
  await new Promise((resolve) => setTimeout(resolve, 400));
  // Cut off again before the deleted original could be looked up. The pasted visit stays at 15:00
  // for now, since nothing proves yet that it has to go; with the next connection the request is
  // taken up again and the paste disappears.
  connect(goOffline);
  await expect(database.fetchVevent('none', lea)).rejects.toThrow('No connection');
  expect(times(friday)).toEqual(['15:00']);
  connect(goOnline);
  await soon(() => expect(times(friday)).toEqual([]));
});

it('an edit is taken at once where the copies of a step were changed at different times', async () => {
  await ask(createVevent, { vevent: visit({ steps: [{ duration: 30, calendars: [lea, max] }] }) });
  // Puts Max's copy five seconds ahead of Léa's. The edit names the time seen on each calendar and
  // not one for the whole step, so it has to pass at the first attempt, and its own time then
  // replaces the one in the future.
  const path = `calendar_vevents/${max}/${opened(friday).veventId}/uat`;
  await server.backEnd.database.write(placeOfVisits(max), path, Date.now() + 5000);
  await soon(() => expect(shown(friday, max)[0]?.updatedAt).toBeGreaterThan(Date.now() + 1000));
  const passed = store.passed.length;
  await edit(opened(friday), { title: 'Mariage' });
  await soon(() => expect(server.backEnd.database.read(placeOfVisits(max), path)).toBeLessThan(Date.now() + 1));
  expect(store.types().slice(passed)).not.toContain(requestWasOvertaken.type);
});

it('a service that somebody has added meanwhile stays with the visit, and goes with it', async () => {
  await ask(createVevent, { vevent: visit() });
  const [mine, theirs] = [opened(friday), opened(friday)];
  await edit(theirs, { steps: [...theirs.loaded.steps, { duration: 15, calendars: [lea] }] });
  // This form knows two steps, yet the third moves along: 14:00 for 30 minutes, a pause of 10,
  // 14:40 for 20, then 15:00. All three must share one sequence, or deleting by the old form would
  // leave the added service behind.
  await edit(mine, { start: `${friday} 14:00` });
  expect(times(friday)).toEqual(['14:00', '14:40', '15:00']);
  expect(new Set(shown(friday).map(({ sequence }) => sequence)).size).toBe(1);
  await ask(deleteVevent, mine);
  expect(times(friday)).toEqual([]);
});

it('a step taken off a calendar leaves it, and comes back', async () => {
  await ask(createVevent, { vevent: visit() });
  const steps = opened(friday).loaded.steps;
  await edit(opened(friday), { steps: steps.map((step) => ({ ...step, calendars: [lea] })) });
  expect([times(friday), times(friday, max)]).toEqual([['10:00', '10:40'], []]);
  // The steps from the first form name Max again, so his hidden copy has to show once more instead
  // of a second one being made.
  await edit(opened(friday), { steps });
  expect(times(friday, max)).toEqual(['10:40']);
  await edit(opened(friday), { steps: steps.slice(0, 1) });
  expect([times(friday), times(friday, max)]).toEqual([['10:00'], []]);
  await ask(updateVeventHonoredStatus, { veventId: opened(friday).veventId, honored: false });
  expect(opened(friday).loaded.honored).toBe(false);
});

it('a series keeps its cancelled and moved dates through every later change', async () => {
  await ask(createVevent, { vevent: visit({ rrule: weekly }) });
  await ask(deleteVevent, { ...opened(week(1)), rruleUpdateType: RRULE_UPDATE_INSTANCE });
  // The date is moved out of the series: a single visit on Monday 2031-03-17 takes its place, and
  // the Friday of week 2 becomes an exception. Week 1 is an exception as well, since it was
  // cancelled.
  await edit(opened(week(2)), { start: `${week(2, monday)} 09:00` }, RRULE_UPDATE_INSTANCE);
  // The form shows the date in week 4, but the change is meant for the whole series. So its half
  // hour is added to every remaining date, while the exceptions must follow to the new time, or
  // weeks 1 and 2 would appear again.
  await edit(opened(week(4)), { start: `${week(4)} 10:30` }, RRULE_UPDATE_ALL);
  const fridays = () => [0, 1, 2, 3, 4, 5, 6].map((count) => times(week(count)).join(' '));
  const later = '10:30 11:10';
  expect(fridays()).toEqual([later, '', '', later, later, later, later]);
  expect(times(week(2, monday))).toEqual(['09:00', '09:40']);

  // From the fourth on it is on Saturdays, and from the sixth on no more.
  await edit(opened(week(3)), { start: `${week(3, '2031-03-08')} 10:30` }, RRULE_UPDATE_FUTURE);
  expect(fridays()).toEqual([later, '', '', '', '', '', '']);
  const saturdays = () => [2, 3, 4, 5, 6].map((count) => times(week(count, '2031-03-08')).length);
  // The old series ends before week 3 and keeps just its first Friday; a new one runs on Saturdays
  // from week 3.
  expect(saturdays()).toEqual([0, 2, 2, 2, 2]);
  // Without a rule the date in week 5 becomes a single visit and the series ends before it. Week 5
  // therefore still counts two steps and week 6 none, and the form opened there no longer has an
  // occurence.
  await edit(opened(week(5, '2031-03-08')), { rrule: null }, RRULE_UPDATE_KEEP_INSTANCE);
  expect(saturdays()).toEqual([0, 2, 2, 2, 0]);
  expect(opened(week(5, '2031-03-08')).initialOccurence).toBeNull();
});

it('a date that was cut is pasted elsewhere, and only that one is gone', async () => {
  await ask(createVevent, { vevent: visit({ rrule: weekly }) });
  const { initialSequence: sequence, initialOccurence: occurence } = opened(week(1));
  const pasted = visit({ start: `${week(1, monday)} 08:00` });
  // The sequence alone names the whole series. The occurence tells which date was cut, so week 1
  // is emptied and weeks 0 and 2 stay.
  await ask(createVevent, { vevent: pasted, pastedFrom: { sequence, isRecurring: true, occurence } });
  expect([0, 1, 2].map((count) => times(week(count)).length)).toEqual([2, 0, 2]);
  expect(times(week(1, monday))).toEqual(['08:00', '08:40']);
});

it('a customer whose visit is cut and pasted hears that the first date is off, and then the new one', async () => {
  const email = 'coupe@client.example';
  const told = async () => {
    const folder = join(server.dataDir, 'outbox');
    // The names are sorted to get the mails in a fixed order, on which the list at the end relies.
    // Of each mail only the word for cancelled or confirmed and the date are kept.
    const mails = (await readdir(folder)).sort().map((name) => readFile(join(folder, name), 'utf8'));
    const own = (await Promise.all(mails)).filter((mail) => mail.includes(email));
    return own.map((mail) => `${mail.match(/annulé|confirmé/)} ${mail.match(/\d+ \w+ 2031 à .*/)}`);
  };
  await ask(createVevent, { vevent: visit({ customer: { name: 'Zoé Coupe', email } }) });
  await soon(async () => expect(await told()).toHaveLength(1));
  const cutAndPaste = (from: string, changes: Partial<VeventRequest>) => {
    const { loaded, initialSequence: sequence } = opened(from);
    // A stored visit knows its customer by id and name, so the address has to be added to the
    // request again; without it no mail could be matched.
    const customer = { ...loaded.customer, email };
    const vevent = { ...loaded, customer, ...changes };
    return ask(createVevent, { vevent, pastedFrom: { sequence, isRecurring: false } });
  };
  await database.persist(`businesses/${businessId}/pictures/0`, { name: 'front' });
  // A spy without a replacement: requests still reach the server, and the body of the cancellation
  // can be read afterwards.
  const asked = vi.spyOn(globalThis, 'fetch');
  await cutAndPaste(friday, { start: `${week(1)} 11:00` });
  await soon(async () => expect(await told()).toHaveLength(3));
  // What the message shows of the salon.
  const [, request] = asked.mock.calls.find(([address]) => String(address).endsWith('cancelAppointmentFromPro')) ?? [];
  const { location, pictures } = JSON.parse(String(request?.body)).business;
  expect([location, pictures]).toEqual([{ lat: 45.7766, lng: 4.8278 }, [{ name: 'front' }]]);
  asked.mockRestore();
  // To a colleague: the date holds.
  await cutAndPaste(week(1), { steps: [{ duration: 30, calendars: [max] }] });
  await soon(async () => expect(await told()).toHaveLength(4));
  expect(await told()).toEqual([
    'confirmé 7 mars 2031 à 10:00',
    'annulé 7 mars 2031 à 10:00',
    'confirmé 14 mars 2031 à 11:00',
    'confirmé 14 mars 2031 à 11:00',
  ]);
});

it('a visit that is cut takes along what a card has paid for it, and does not bring it back from the bin', async () => {
  await ask(createVevent, { vevent: visit({ isPrePayment: true }) });
  const { initialSequence: sequence, veventId } = opened(friday);
  // Read before the charge is noted, so this copy still lacks it. That shows that the charge comes
  // from the status update and not from the booking.
  const [step] = shown(friday);
  await ask(updateVeventHonoredStatus, { veventId, initialSequence: sequence, honored: true, chargeId: 'ch_1' });
  expect(step?.chargeId).toBeUndefined();
  const pasted = visit({ start: `${week(1, monday)} 08:00` });
  await ask(createVevent, { vevent: pasted, pastedFrom: { sequence, isRecurring: false } });
  expect(times(friday)).toEqual([]);
  const paid = (day: string) => shown(day).map(({ chargeId, isPrePayment }) => [chargeId, isPrePayment]);
  // Both steps of the pasted visit bear the charge, though the pasted request did not mention any
  // payment.
  expect(paid(week(1, monday))).toEqual(sequence.map(() => ['ch_1', true]));

  const former = (await fetchCancelledVevents(businessId, [lea, max])).find(
    (each) => each.sequence === sequence.join(),
  );
  if (former) await reactivate(former, businessId);
  // The original comes back without charge and prepayment, as these have gone to the pasted visit.
  // Otherwise one payment would count for two visits.
  expect(paid(friday)).toEqual(sequence.map(() => [undefined, undefined]));
});

it('a visit that is cut and pasted as another service is still the one that a sale is to pay', async () => {
  const booked = (service: string) => visit({ steps: [{ duration: 30, calendars: [lea], service }] });
  await ask(createVevent, { vevent: booked('cut') });
  const { initialSequence: sequence, veventId } = opened(friday);
  await ask(createVevent, { vevent: booked('colour'), pastedFrom: { sequence, isRecurring: false } });
  // The action maps the id that was cut to the one now standing there, so whoever still holds the
  // old id can go on with the new visit.
  expect(store.passed).toContainEqual(veventsWereReplaced({ ids: { [veventId]: opened(friday).veventId } }));
});

it('a service that is taken off leaves what a card has paid with the visit', async () => {
  await ask(createVevent, { vevent: visit({ isPrePayment: true }) });
  const { initialSequence, veventId, loaded } = opened(friday);
  await ask(updateVeventHonoredStatus, { veventId, initialSequence, honored: true, chargeId: 'ch_1' });
  await edit(opened(friday), { steps: loaded.steps.slice(0, 1) });
  const cancelled = await fetchCancelledVevents(businessId, [lea, max]);
  const former = cancelled.find((each) => each.sequence === initialSequence.join());
  if (former) await reactivate(former, businessId);
  // The step brought back from the bin is the second one. It returns without the charge, while the
  // step that was never taken off still has it.
  expect(shown(friday).map(({ chargeId }) => chargeId)).toEqual(['ch_1', undefined]);
});

it('a date that somebody has deleted meanwhile stays deleted', async () => {
  await ask(createVevent, { vevent: visit({ rrule: weekly }) });
  const form = opened(week(1));
  await ask(deleteVevent, { ...form, rruleUpdateType: RRULE_UPDATE_INSTANCE });
  // Changing this date, or the series from it on, needs the date to exist, so both are refused.
  // Changing the whole series does not: that edit passes below and leaves the gap in week 1 as it
  // is.
  for (const type of [RRULE_UPDATE_INSTANCE, RRULE_UPDATE_FUTURE]) {
    await expect(edit(form, { comment: note, title: 'Late' }, type)).rejects.toThrow('deleted meanwhile');
  }
  expect([0, 1, 2].map((count) => times(week(count)).length)).toEqual([2, 0, 2]);
  await edit(form, { title: 'Late' }, RRULE_UPDATE_ALL);
  expect([0, 1, 2].map((count) => shown(week(count))[0]?.title)).toEqual(['Late', undefined, 'Late']);

  // Its series is gone altogether when what was cut out of it is pasted.
  const { initialSequence: sequence, initialOccurence: occurence } = opened(week(2));
  // The series disappears between cutting and pasting. There is no date left to take out of it,
  // and the paste has to succeed all the same.
  await ask(deleteVevent, { ...opened(friday), rruleUpdateType: RRULE_UPDATE_ALL });
  await ask(createVevent, { vevent: visit(), pastedFrom: { sequence, isRecurring: true, occurence } });
  expect(times(friday)).toEqual(['10:00', '10:40']);
});

it('a visit becomes a series and one of its customers another', async () => {
  const anna = { name: 'Anna Essai' };
  await ask(createVevent, { vevent: visit({ customer: anna }) });
  const former = shown(friday)[0]?.customer?.id;
  await edit(opened(friday), { rrule: weekly, customer: { name: 'Zoé Essai' } });
  const [first] = shown(week(3));
  // The first date of the series replaces the single visit, so the day shows the two steps once
  // and not twice.
  expect(times(friday)).toEqual(['10:00', '10:40']);
  expect(first?.customer?.name).toBe('Zoé Essai');
  const links = async (id?: string) => Object(await database.fetch(`business_customers/${businessId}/${id}`));
  // The links move with the visit: the former customer has none left, and the new one has them
  // under recurringVevents, by the ids of the series.
  expect(await links(former)).not.toHaveProperty('vevents');
  expect(Object.keys((await links(first?.customer?.id)).recurringVevents)).toEqual(first?.sequence.split(','));
});

it('a visit that was booked with a card stays one when it is repeated, and its card pays for no other date', async () => {
  await ask(createVevent, { vevent: visit({ paymentMethod: 'pm', isPrePayment: true }) });
  const { initialSequence } = opened(friday);
  // Writes the charge straight into the stored copies, under the database's field name; the store
  // shows it as chargeId.
  const noted = initialSequence.flatMap((id) => [lea, max].map((at) => [`calendar_vevents/${at}/${id}/opcid`, 'ch']));
  await database.persist('/', Object.fromEntries(noted));
  await soon(() => expect(shown(friday)[0]?.chargeId).toBe('ch'));
  await edit(opened(friday), { rrule: weekly });
  expect([times(friday), times(week(1))]).toEqual([
    ['10:00', '10:40'],
    ['10:00', '10:40'],
  ]);
  // The booked date stays a visit of its own with its card, and the series supplies the weeks
  // after it. Had the card's fields gone into the series, each date would look paid.
  const paid = { paymentMethod: 'pm', chargeId: 'ch', isPrePayment: true };
  expect(shown(friday)[0]).toMatchObject(paid);
  for (const field of Object.keys(paid)) expect(shown(week(1))[0]).not.toHaveProperty(field);
});

it('requests wait in line', async () => {
  const [one, other] = ['10:00', '12:00'].map((time) => visit({ start: `${friday} ${time}` }));
  // Both are sent in the same moment. Each has to be complete with its two steps, without one
  // disturbing the other.
  if (one && other) await Promise.all([ask(createVevent, { vevent: one }), ask(createVevent, { vevent: other })]);
  expect(times(friday)).toEqual(['10:00', '10:40', '12:00', '12:40']);
});

it('attendances repeat in a database of their own', async () => {
  const vevent = visit({ steps: [{ duration: 240, calendars: [max] }], attendanceIsDayOff: false, rrule: weekly });
  await ask(createVevent, { vevent, isAttendance: true });
  const series = store.getState().attendances.series.get(max)?.toList().toArray() ?? [];
  expect(series.filter(({ comment }) => comment === note)).toMatchObject([{ duration: 240, calendars: max }]);
  // The visits' selector must find nothing: attendances have their own part of the store, and
  // mixing them would show working hours as an appointment.
  expect(shown(friday, max)).toEqual([]);
});

it('where the hours of the salon count again for one day, weekly ones stay away on it', async () => {
  const steps = [{ duration: 240, calendars: [max] }];
  const hours = visit({ steps, attendanceIsDayOff: false });
  await ask(createVevent, { vevent: { ...hours, rrule: weekly }, isAttendance: true });
  const on = (day: string) =>
    attendancesOfCell(store.getState(), { calendarId: max, day }).filter(({ comment }) => comment === note);
  await ask(createVevent, { vevent: { ...hours, steps: [{ duration: 60, calendars: [max] }] }, isAttendance: true });
  // A single entry hides the weekly one on its day, so 60 minutes are seen and not 240 beside
  // them.
  expect(on(friday)).toMatchObject([{ duration: 60 }]);
  const [single] = on(friday);
  const veventId = single?.id ?? '';
  // Deleting the single entry alone would uncover the weekly hours. With isUsingOpeningHours that
  // date is left out of the weekly series too, and the next week still has its 240 minutes.
  await ask(deleteVevent, { veventId, initialSequence: [veventId], isAttendance: true, isUsingOpeningHours: true });
  expect(on(friday)).toEqual([]);
  expect(on(week(1))).toMatchObject([{ duration: 240 }]);

  // And for good, though they had begun before those that are seen.
  const later = { ...hours, start: `${week(1)} 09:00`, steps: [{ duration: 120, calendars: [max] }], rrule: weekly };
  await ask(createVevent, { vevent: later, isAttendance: true });
  const [seen] = on(week(2));
  expect(seen).toMatchObject({ duration: 120 });
  const id = seen?.recurringVeventId ?? '';
  const scope = { rruleUpdateType: RRULE_UPDATE_FUTURE, initialOccurence: seen?.start };
  await ask(deleteVevent, {
    veventId: id,
    initialSequence: [id],
    ...scope,
    isAttendance: true,
    isUsingOpeningHours: true,
  });
  // From week 1 on the later series of 120 minutes hid the one of 240. Ending it from week 2 has
  // to end the older one there as well, or its 240 minutes would come to light again.
  expect([1, 2, 3].map((count) => on(week(count)).map(({ duration }) => duration))).toEqual([[120], [], []]);
});

it('hours that somebody has deleted meanwhile stay deleted', async () => {
  const vevent = visit({ steps: [{ duration: 240, calendars: [max] }], attendanceIsDayOff: false });
  const held = () =>
    attendancesOfCell(store.getState(), { calendarId: max, day: friday }).flatMap(({ id, comment }) =>
      comment === note ? id : [],
    );
  await ask(createVevent, { vevent, isAttendance: true });
  const [veventId = ''] = held();
  const form = { veventId, initialSequence: [veventId], isAttendance: true };
  await ask(deleteVevent, form);
  // The refusal that protects visits applies to attendances too, although deleting removes their
  // record instead of marking it.
  await expect(ask(updateVevent, { ...form, vevent })).rejects.toThrow('deleted meanwhile');
  expect(held()).toEqual([]);
});

it('a binding is edited as a visit is', async () => {
  const binding: BindingRequest = {
    services: [],
    peopleCalendars: [lea, max],
    resourcesCalendars: [],
    start: `${friday} 09:00`,
    duration: 180,
    rrule: weekly,
  };
  await ask(createBinding, { binding });
  // Bindings made here carry no note, so they are told apart by their length of 180 minutes;
  // another test with that length would disturb this one.
  const held = () =>
    [...recurringBindingsSelector(store.getState()).values()].filter(({ duration }) => duration === 180);
  const bindingId = held()[0]?.id ?? '';
  // The form shows the first date, which stands for the one that was tapped.
  const form = { bindingId, loaded: binding, initialOccurence: `${week(2)} 09:00` };
  // The form moves the start from 09:00 to 08:00 on the first Friday. What counts is the
  // difference of one hour, which is applied to the tapped date: week 2 gets a single binding at
  // 08:00, and 09:00 on that day becomes an exception.
  await ask(updateBinding, {
    ...form,
    binding: { ...binding, start: `${friday} 08:00` },
    rruleUpdateType: RRULE_UPDATE_INSTANCE,
  });
  expect(held()[0]?.rrule.exDate).toEqual({ [`${week(2)} 09:00`]: true });
  const singles = [...bindingsSelector(store.getState()).values()].filter(({ duration }) => duration === 180);
  expect(singles).toMatchObject([{ start: `${week(2)} 08:00`, calendars: `${lea},${max}` }]);
  // The same date once more: it is an exception by now, so it can't be changed as a part of the
  // series.
  const again = { ...form, binding, rruleUpdateType: RRULE_UPDATE_INSTANCE };
  await expect(ask(updateBinding, again)).rejects.toThrow('deleted meanwhile');
  await expect(ask(createBinding, { binding: { ...binding, peopleCalendars: [] } })).rejects.toThrow(
    'needs a calendar',
  );
});
