// @vitest-environment happy-dom
import { act, cleanup, renderHook } from '@testing-library/react';
import { OrderedMap } from 'immutable';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { takeEvery } from 'typed-redux-saga';
import { afterEach, expect, it, vi } from 'vitest';
import { askActionAccessCode } from '../../auth/accessCodes/actions';
import { daysBetween, movedByDays } from '../../calendar/floatingTime';
import { followCalendars } from '../../calendar/loading';
import { idsOf } from '../../calendar/records';
import { WEEK_DAYS } from '../../calendar/recurrence';
import { calendarSideEffects } from '../../calendar/sideEffects';
import { recurringVeventsSelector, stepsOfVisit } from '../../calendar/state';
import { skillsByService } from '../../catalogue/services/skills';
import { businessAllServices } from '../../catalogue/services/state';
import { businessCalendarTypes } from '../../core/business/calendars';
import { currentBusinessChanged, currentPromptHasChanged, currentTimeChanged } from '../../core/globalUI/state';
import type { AgendaItem } from '../../core/modalScreens';
import { pickedCustomer } from '../../customers/prompt/customer';
import { monitorAuth } from '../../data/accounts';
import { persist } from '../../data/database';
import { FirebaseEmitter } from '../../data/events';
import { monitorBusiness, monitorBusinessCustomers, monitorPresence } from '../../data/monitors';
import { formatDate, setTimeZone } from '../../helpers/dates';
import { parsePrice } from '../../helpers/prices';
import { random } from '../../helpers/random.fake';
import { startMemoryDatabases } from '../../platform/firebase/memory.fake';
import { startStore } from '../../shell/store.fake';
import { itemOf } from '../grid/cells';
import { veventsOfCell } from '../selectors';
import { selectStepCalendars } from '../steps/assignment';
import { availabilityReader } from '../steps/availability';
import type { StepRecord, SubStep } from '../steps/records';
import { withOnly, withPart } from '../steps/stepEdits';
import { canAddStep, stepStart, type VeventFormState, withoutStep, withStart, withStep } from './formState';
import { openVisit } from './openVisit';
import { useVeventForm, type VeventFormControls } from './useVeventForm';

// Vitest hoists these mocks above the imports, so the modules imported at the top already load
// with the replacements.
vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
// The list reads as empty and a change starts from an empty one whose result is kept nowhere, so a
// walk can't leave anything here for the next.
vi.mock('../../core/localSettings', () => ({
  readOfflineSafe: async () => [],
  changeOfflineSafe: async (change: (list: unknown[]) => unknown[]) => change([]),
}));
vi.mock('../../data/functions', () => ({ callLambda: async () => ({}) }));
vi.mock('../../platform/settings', () => ({
  readSettings: async () => ({
    databases: { default: 'main', vevents: ['first', 'second', 'third', 'fourth'], timeclock: 'timeclock' },
  }),
}));

/**
 * These ids have to match the children of staff and rooms in SALON, because the walk picks
 * calendars and persons from here and reads their types from the business.
 */
const PEOPLE = ['lea', 'max', 'tom'] as const;
const CALENDARS = [...PEOPLE, 'cabin'] as const;
/**
 * One person out of the three. "care" demands the cabin besides, so a visit with it stands on two
 * calendars and can be tapped on either.
 */
const anybody = { xor: { qty: 1, from: [...PEOPLE] } };
/**
 * "both" is the only service with parts: 45 minutes of care, a pause of 15 and a cut of 30, which
 * makes 90 minutes at a price of its own rather than the sum of its parts.
 */
const SALON = {
  countryCode: 'FR',
  timeZone: 'Europe/Paris',
  openingHours: 'Mo-Su 08:00-20:00',
  modules: { pos: true },
  calendars: {
    staff: { system: 'people', children: { lea: { name: 'Léa' }, max: { name: 'Max' }, tom: { name: 'Tom' } } },
    rooms: { system: 'resources', children: { cabin: { name: 'Cabine' } } },
  },
  services: {
    all: {
      children: {
        cut: { name: 'Coupe', duration: 30, prices: { default: 3400 }, formula: anybody },
        care: { name: 'Soin', duration: 45, prices: { default: 6000 }, formula: { and: [anybody, 'cabin'] } },
        both: {
          name: 'Forfait',
          prices: { default: 9700 },
          sequence: [{ serviceId: 'care' }, { serviceId: 'PAUSE', defaultDuration: 15 }, { serviceId: 'cut' }],
        },
      },
    },
  },
};
/**
 * Stands in for the former step when a service is added: it has neither minutes nor calendars to
 * carry over.
 */
const NO_STEP: StepRecord = { duration: 0, calendars: [] };
const CUSTOMERS = { anna: { name: 'Anna', createdAt: 1 }, zoe: { name: 'Zoé', createdAt: 1 } };

/**
 * Six weeks from this Monday reach past 29 March, when Paris changes to summer time, so a weekly
 * visit must keep its local hour across the change.
 */
const MONDAY = '2026-03-09';
const days = (from: string, count: number) =>
  Array.from({ length: count }, (_, n) => movedByDays(from, n).slice(0, 10));
/**
 * 42 days on 4 calendars make 168 cells, and agenda() reads them anew at each call.
 */
const CELLS = days(MONDAY, 42).flatMap((day) => CALENDARS.map((calendarId) => [calendarId, day] as const));
/** What a move brings into the last of these days came from later ones: only those before are judged. */
const JUDGED = movedByDays(MONDAY, 28);

/**
 * The start is text with the date first, so comparing and sorting these strings puts them in order
 * of time.
 */
interface Dated {
  readonly start: string;
  readonly text: string;
}

/** A visit as its form shows it once it was tapped. */
interface Visit extends Dated {
  /**
   * Identifies the visit to openVisit and to the hook; its occurence is set only when one date of
   * a series was tapped.
   */
  readonly item: AgendaItem;
}

/**
 * The hook returns new controls at each render, so both form() and controls.current have to be
 * read at the moment of use. A copy taken before an edit would still show the former state.
 */
interface Opened {
  readonly item: AgendaItem;
  readonly initial: VeventFormState;
  readonly form: () => VeventFormState;
  readonly controls: { readonly current: VeventFormControls };
  /** What was cut, and is to go when the form is saved. */
  readonly pasted?: Visit;
}

/** What a form says of a visit, but for its time. */
function textOf({ customer, comment, isFrozen, steps }: VeventFormState): string {
  const ofPart = ({ service = 'free', duration, price, calendars }: SubStep) =>
    `${service} ${duration}' ${parsePrice(price) / 100}€ @${[...calendars].sort().join('+')}`;
  // A package shows its own price and then its parts in brackets; minutes and calendars are told
  // by the parts alone.
  const ofStep = (step: StepRecord) =>
    step.steps
      ? `${step.service} ${parsePrice(step.price) / 100}€ (${step.steps.map(ofPart).join(', ')})`
      : ofPart(step);
  // A blank step, with neither service nor minutes, is left out, while one with minutes but no
  // service stays as "free".
  const services = steps.filter(({ service, duration }) => service || duration > 0).map(ofStep);
  // A missing customer, an empty comment and an unpaid state are falsy and drop out, so no empty
  // separators remain.
  return [customer?.name, comment, isFrozen && 'paid', ...services].filter(Boolean).join(' | ');
}

const startOf = ({ start }: VeventFormState) => formatDate(start, 'isoMinute');
const dated = (form: VeventFormState): Dated => ({ start: startOf(form), text: textOf(form) });
const lineOf = ({ start, text }: Dated) => `${start} ${text}`;
const withoutPlace = (text: string) => text.replace(/ @\S*?(?=[,) ]|$)| \| paid|paid \| /g, '');
/**
 * Both sides are cut to their first ten characters, so the day may come with or without a time.
 */
const isOnDay = (visit: Dated, day: string) => visit.start.slice(0, 10) === day.slice(0, 10);

/**
 * Two dates of one series count as the same here, since only the presence of an occurence is
 * compared. Callers that mean a single date add isOnDay or compare the start.
 */
const isSame = (one: AgendaItem, other: AgendaItem) =>
  String(one.sequence) === String(other.sequence) && Boolean(one.occurence) === Boolean(other.occurence);

/**
 * These are the last segments of the answers to a question about a series, as press() collects
 * them; scopeIn finds them by that text.
 */
type Scope = 'updateRrule' | 'updateFuture' | 'updateInstance';
const scopeIn = (answers: readonly string[]): Scope | undefined =>
  (['updateRrule', 'updateFuture', 'updateInstance'] as const).find((scope) => answers.includes(scope));

/** The dates that a change of an opened visit concerns: of a series those that were answered, else the visit. */
const concerned = (visits: readonly Visit[], item: AgendaItem, scope: Scope = 'updateFuture') =>
  visits.filter((visit) => {
    const [day, opened] = [visit.start.slice(0, 10), item.occurence?.slice(0, 10) ?? ''];
    if (!isSame(visit.item, item)) return false;
    // With a weekly visit opened on 16 March, updateRrule takes the 9th as well, updateFuture the
    // 16th and later, updateInstance the 16th alone. Without an occurence there is nothing to
    // choose, and the visit itself is meant.
    return !opened || scope === 'updateRrule' || (scope === 'updateFuture' ? day >= opened : day === opened);
  });

/** Each of these walks once ended in a fault. */
const SEEDS = [2, 4, 17, 22, 26, 32, 35, 36, 45, 60, 148, 190];

/** Somebody who uses the agenda at random, changes their mind, and remembers what must stand there. */
async function walk(seed: number, steps: number) {
  // Each choice of the walk is drawn from this generator, so adding or removing a draw changes
  // everything that follows for the same seed.
  const { next, upTo, pick } = random(seed);
  const log: string[] = [];
  // Returning never lets it stand behind "??", where it narrows the value on its left. The message
  // carries the last twelve log lines, which tell how the walk got there.
  const fail = (what: string, details: readonly string[] = []): never => {
    throw new Error([`${what} (seed ${seed})`, ...log.slice(-12), ...details].join('\n  '));
  };

  const { write } = startMemoryDatabases();
  write('main', { 'businesses/salon': SALON, 'business_customers/salon': CUSTOMERS });
  // Whatever asks for an access code gets a yes at once, so the protected buttons of the form go
  // through without a prompt for it.
  const store = startStore(calendarSideEffects, function* () {
    yield* takeEvery(askActionAccessCode, ({ payload }) => {
      payload.callBackAfter?.(true);
    });
  });
  const state = store.getState;
  // Under fake timers nothing waiting on a timer goes on until the clock is moved. This moves it
  // by 600 ms and lets promises run in between, while act has React apply the renders that result.
  const settle = () => act(() => vi.advanceTimersByTimeAsync(600));
  // Has to listen before the monitors below start, or their first events would reach no reducer.
  const heard = FirebaseEmitter.addListener('FIREBASE_EVENT', store.dispatch);
  store.dispatch(currentTimeChanged());
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  monitorAuth();
  monitorPresence();
  monitorBusiness('salon');
  monitorBusinessCustomers('salon');
  await settle();
  // Comes after a settle, so that the business, whose record names these calendars, has had time
  // to load.
  followCalendars({ calendarIds: CALENDARS, from: MONDAY, hasTimeClock: false });
  await settle();

  /** What the agenda shows: each visit as its form does, on whichever of its calendars it is tapped. */
  const agenda = (): Visit[] => {
    // Gathers the cells of one visit under one key, with the calendars it was found on and the
    // form from the first of those cells.
    const visits = new Map<string, Visit & { readonly calendars: Set<string>; readonly form: VeventFormState }>();
    for (const [calendarId, day] of CELLS) {
      for (const one of veventsOfCell(state(), { calendarId, day })) {
        const series = recurringVeventsSelector(state()).get(one.recurringVeventId ?? '');
        const item = itemOf(one, calendarId, series?.sequence);
        const form = openVisit(state(), item) ?? fail('What the agenda shows does not open');
        // A date of a series gets its day into the key, so each week counts as a visit of its own.
        // A single visit is known by its sequence: care with Léa in the cabin is found in two
        // cells but kept once, with two calendars.
        const key = `${item.sequence} ${item.occurence ? day : ''}`;
        const visit = { start: startOf(form), text: textOf(form), item, form, calendars: new Set<string>() };
        const known = visits.get(key) ?? visit;
        // Whichever calendar the visit is tapped on, its form must say the same.
        if (lineOf(known) !== lineOf(visit)) {
          fail('A visit is another one by another of its services', [lineOf(known), lineOf(visit)]);
        }
        known.calendars.add(calendarId);
        visits.set(key, known);
      }
    }
    for (const { form, calendars, ...visit } of visits.values()) {
      // A package has its calendars on its parts, any other step on itself; each of them must have
      // shown the visit in some cell.
      const wanted = form.steps.flatMap((step) => step.steps ?? [step]).flatMap((step) => step.calendars);
      if (wanted.some((id) => !calendars.has(id))) fail('A calendar lacks its visit', [lineOf(visit)]);
    }
    return [...visits.values()];
  };

  const judge = (what: string, wanted: readonly Dated[]) => {
    const judged = (visits: readonly Dated[]) =>
      visits
        .map(lineOf)
        .filter((line) => line < JUDGED)
        .sort();
    const [should, is] = [judged(wanted), judged(agenda())];
    // Takes each line of the others away once only, so duplicates count: two equal lines against
    // one leave one over. A plain lookup would miss a visit that is there twice.
    const without = (lines: string[], others: string[]) => {
      const left = [...others];
      return lines.filter((line) => !left.includes(line) || !left.splice(left.indexOf(line), 1));
    };
    const [lacking, added] = [without(should, is), without(is, should)];
    if (lacking.length + added.length === 0) return;
    fail(what, [...lacking.map((line) => `is missing: ${line}`), ...added.map((line) => `stands there: ${line}`)]);
  };

  /** Answers every question that a press leads to, too. */
  const press = async (what: () => void): Promise<string[]> => {
    const answers: string[] = [];
    act(what);
    await settle();
    // An answer can raise a further question, such as the one about the series after "save", so
    // this goes on until no prompt is left.
    for (let prompt = state().globalUI.currentPrompt; prompt; prompt = state().globalUI.currentPrompt) {
      const { localizedText = '', onPress } = pick(prompt.actions ?? []);
      // 'ui/unsavedChanges/save' is remembered as "save", the form in which leave() and scopeIn()
      // look for it.
      answers.push(localizedText.split('/').at(-1) ?? '');
      act(() => {
        // The prompt is cleared before its action runs, because that action may open the next
        // prompt, which clearing afterwards would wipe away.
        store.dispatch(currentPromptHasChanged(null));
        onPress?.(() => undefined, store.dispatch);
      });
      await settle();
    }
    if (answers.length > 0) log.push(`answered ${answers.join(', ')}`);
    return answers;
  };

  // What the user has at hand between two steps of the walk. A null form means that the agenda
  // itself is in view.
  const at: {
    form: Opened | null;
    /** What was cut or copied, as it stands now. */
    clip: { readonly visit: Visit; readonly isCut: boolean } | null;
  } = { form: null, clip: null };

  const open = (item: AgendaItem) => {
    const initial = openVisit(state(), item) ?? fail('A form does not open');
    const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
    // Only notes that the hook wanted to close, which leave() reads after a press to tell a
    // finished save from a refused one. The hook stays mounted until cleanup at the end of the
    // walk.
    const dismiss = () => {
      at.form = null;
    };
    const { result } = renderHook(() => useVeventForm({ item, initial, dismiss }), { wrapper });
    at.form = { item, initial, form: () => result.current.form, controls: result };
    log.push(`${item.id ? 'opened' : 'new'} ${lineOf(dated(initial))}${initial.rrule ? ', weekly' : ''}`);
  };
  /** The visit as it stands now, if it does. */
  const present = ({ item, start }: Visit) =>
    agenda().find((visit) => isSame(visit.item, item) && (!item.occurence || isOnDay(visit, start)));

  /** All others as they were, and the visit as its form showed it. */
  const afterSave = (before: readonly Visit[], { item, pasted, form }: Opened, scope?: Scope): readonly Dated[] => {
    // A pasted cut replaces the visit it was cut from, any other save the one that was opened.
    const [shown, former] = [form(), pasted?.item ?? item];
    // A new visit replaces nothing. When the rule is taken off an opened date no scope is asked,
    // so concerned() falls back to that date and the later ones, of which a single visit remains.
    const gone = former.id ? concerned(before, former, pasted && !shown.rrule ? 'updateInstance' : scope) : [];
    const others = before.filter((visit) => !gone.includes(visit));
    const [start, text] = [startOf(shown), textOf(shown)];
    // Counts from the opened date to the new start: 16 March moved to the 18th gives 2, and each
    // concerned date of the series moves by those 2 days.
    const days = daysBetween(former.occurence ?? start, start);
    const { until } = shown.rrule ?? {};
    // A visit that becomes weekly is expected from its start on, once in each of the six weeks
    // that the agenda is read for.
    const weeks = [0, 1, 2, 3, 4, 5]
      .map((week) => movedByDays(start, 7 * week))
      .filter((date) => !until || date < `${until} 24`);
    // An opened series keeps its own dates, only shifted, so weeks that had been taken out of it
    // don't come back.
    const repeated = item.occurence ? gone.map((visit) => movedByDays(visit.start, days)) : weeks;
    const dates = !shown.rrule || scope === 'updateInstance' ? [start] : repeated;
    // The day comes from each date but the time from the form, since a save gives the new hour to
    // all the dates it concerns.
    return [...others, ...dates.map((date) => ({ start: date.slice(0, 10) + start.slice(10), text }))];
  };

  /** Leaves the form by one of its buttons, which may ask whether to save first. */
  const leave = async (how: 'save' | 'copy' | 'cut' | 'come', form: Opened) => {
    log.push(how);
    const { copy, cut, save, setHonored } = form.controls.current;
    // Agenda and form are read before the press, which may write and close; afterwards the former
    // state could no longer be told.
    const [{ initial, item }, shown, before] = [form, form.form(), agenda()];
    // Of the rule only its presence counts, which is enough here because edit() does nothing but
    // set or remove it.
    const hasChanged =
      lineOf(dated(initial)) !== lineOf(dated(shown)) || Boolean(initial.rrule) !== Boolean(shown.rrule);
    const answers = await press({ save, copy, cut, come: () => setHonored(true) }[how]);
    // Still open means refused: the form must then name an error, and the agenda must be exactly
    // as before.
    if (at.form) {
      if (!form.controls.current.error) fail('Not saved, and no word why');
      return judge('A save that was refused has written something', before);
    }
    // Copy, cut and "come" save too when the question about unsaved changes was answered with
    // "save".
    const isSaved = how === 'save' || answers.includes('save');
    if (hasChanged && !isSaved && !answers.includes('discard')) fail('What was changed is lost without a question');
    const isPaid = form.pasted && present(form.pasted)?.text.includes('paid');
    const wanted = isSaved && !isPaid ? afterSave(before, { ...form, form: () => shown }, scopeIn(answers)) : before;
    judge(`After "${how}" another visit stands there`, wanted);

    // After a discard the visit is looked for as it was opened, after a save as the form showed
    // it.
    const line = lineOf(dated(isSaved ? shown : initial));
    const now = agenda().find((visit) => lineOf(visit) === line);
    // Not found when it now stands beyond the days that are read; the clip then stays as it was.
    if (!now) return;
    // If the visit in the clip is the one just left, the clip follows to its new state, as the
    // hook's followInClipboard does.
    if (at.clip && isSame(at.clip.visit.item, item) && at.clip.visit.start === startOf(initial))
      at.clip = { ...at.clip, visit: now };
    if (how === 'copy' || how === 'cut') at.clip = { visit: now, isCut: how === 'cut' };
    // Checked by opening the visit again from the store, so that it is the stored value that
    // counts and not the one in the form.
    if (how === 'come' && !now.item.occurence && !openVisit(state(), now.item)?.honored) fail('"Venu" is not stored');
  };

  const paste = async (form: Opened) => {
    if (!at.clip) return;
    const { visit, isCut } = at.clip;
    // Undefined when the visit no longer stands there. A copy must still paste then, from its last
    // known text, while a cut may be refused.
    const source = present(visit);
    const answers = await press(form.controls.current.paste);
    log.push(`pasted ${textOf(form.form())}`);
    if (answers.length > 0) return (source || !isCut) && fail('What stands there or was copied can not be pasted');
    const [is, should] = [textOf(form.form()), source?.text ?? visit.text].map(withoutPlace);
    if (is !== should) fail('Another visit is pasted', [`${should}`]);
    if (!isCut) return;
    // A cut can be pasted once. Saving then moves its source, unless that was paid: a paid one
    // stays, and the paste makes a further visit.
    at.clip = null;
    if (source && !source.text.includes('paid')) at.form = { ...form, pasted: source };
  };

  const remove = async ({ item, controls }: Opened) => {
    log.push('delete');
    const before = agenda();
    // The agenda was read first, because by the time the answers are in the visit is deleted.
    const gone = concerned(before, item, scopeIn(await press(controls.current.remove)));
    // Whoever deletes what he has cut keeps a copy.
    const { clip } = at;
    const isClipGone = gone.some((one) => clip && isSame(one.item, clip.visit.item) && isOnDay(one, clip.visit.start));
    if (clip && isClipGone) at.clip = { ...clip, isCut: false };
    judge(
      'Another visit was deleted',
      before.filter((visit) => !gone.includes(visit)),
    );
  };

  /** A colleague cashes a visit. */
  const cash = async ({ item, text }: Visit) => {
    log.push(`cashed ${text}`);
    const receipt = { periodId: 'today', id: 'receipt' };
    // Each step of the visit is stored once per calendar, and each of these records gets the
    // receipt. They go into one write, so the visit is never seen half paid.
    const values = stepsOfVisit(state(), item.sequence ?? []).flatMap(({ id, calendars }) =>
      idsOf(calendars).map((calendarId) => [`calendar_vevents/${calendarId}/${id}/r`, receipt]),
    );
    await press(() => void persist('/', Object.fromEntries(values)));
  };

  const edit = ({ item, initial, controls }: Opened) => {
    const { form, change, setRrule } = controls.current;
    // Serves as an index, so the draw stays below the number of steps.
    const index = upTo(form.steps.length);
    const step = form.steps[index] ?? fail('A form without services');
    const typeOf = (id: string) => businessCalendarTypes(state()).get(id);
    const withService = (former: StepRecord) =>
      selectStepCalendars(pick(['cut', 'care', 'both']), former, {
        services: businessAllServices(state()),
        calendarTypes: businessCalendarTypes(state()),
        skills: skillsByService(state()),
        start: stepStart(form, index),
        // Read from the store when called, so the choice of calendars sees what the walk has
        // written so far.
        availabilityAt: (start, duration) => availabilityReader(state())(start, duration, item),
        neighbours: [],
      });
    const changed = <Step extends SubStep>(former: Step, lengths: readonly number[]): Step =>
      pick([{ ...former, duration: pick(lengths) }, withOnly(former, pick(PEOPLE), 'people', typeOf)]);
    const withChangedStep = (): StepRecord => {
      if (step.service && next() < 0.3) return { ...step, price: pick(['0', '12,5']) };
      if (!step.steps) return changed(step, [15, 50]);
      // Places 0 and 2 of "both" are care and cut; the pause between them at 1 is left alone.
      const place = pick([0, 2]);
      const part = step.steps[place] ?? fail('A package without parts');
      return withPart(step, changed(part, [0, 25]), place);
    };
    const customerId = pick(['anna', 'zoe'] as const);
    const { customer } = pickedCustomer(customerId, CUSTOMERS[customerId], {
      programs: OrderedMap(),
      isSale: false,
      defaultCountry: form.customerPhoneCountry,
    });
    // Only the edit that is picked runs. The last one toggles the rule: it goes if the form has
    // one or was opened with one, else the visit becomes weekly on its own weekday, where a
    // Wednesday, 3, takes WEEK_DAYS[2].
    const edits = [
      () => change((former) => withStep(former, withService(step), index)),
      () => change((former) => withStep(former, withChangedStep(), index)),
      () => canAddStep(form) && change((former) => ({ ...former, steps: [...former.steps, withService(NO_STEP)] })),
      () => change((former) => withoutStep(former, index, { duration: 15, calendars: ['lea'] })),
      () => change((former) => withStart(former, former.start.plus({ days: upTo(4), hours: upTo(2) }))),
      () => change((former) => ({ ...former, customer: pick([customer, null]), customerWas: CUSTOMERS[customerId] })),
      () => change((former) => ({ ...former, comment: pick(['', 'Note']) })),
      () =>
        setRrule(
          form.rrule || initial.rrule ? null : { freq: 'WEEKLY', byDay: [WEEK_DAYS[form.start.weekday - 1] ?? 'MO'] },
        ),
    ];
    act(pick(edits));
    log.push(`edited ${lineOf(dated(controls.current.form))}${controls.current.form.rrule ? ', weekly' : ''}`);
  };

  for (let step = 0; step < steps; step += 1) {
    const { form } = at;
    // Only visits within the judged days are opened or cashed, since later ones would be changed
    // without their result being compared.
    const shown = agenda().filter(({ start }) => start < JUDGED);
    if (!form) {
      // Dates of a series are left out, so only single visits get cashed.
      const visits = shown.filter(({ item }) => !item.occurence);
      if (visits.length > 0 && next() < 0.15) await cash(pick(visits));
      else if (shown.length > 0 && next() < 0.6) open(pick(shown).item);
      else
        open({
          calendarId: pick(CALENDARS),
          day: movedByDays(MONDAY, upTo(14)).slice(0, 10),
          startTime: 60 * (9 + upTo(6)),
        });
    } else if (!form.form().isFrozen && next() < 0.6) edit(form);
    else if (!form.item.id) await pick([() => leave('save', form), () => (form.pasted ? undefined : paste(form))])();
    else if (form.form().isFrozen) await leave('copy', form);
    else if (next() < 0.2) await remove(form);
    else
      await leave(
        pick(form.form().rrule ? ['save', 'save', 'copy', 'cut'] : ['save', 'save', 'copy', 'cut', 'come']),
        form,
      );
  }
  // The store stops and its listener goes, so events of the next walk don't reach this one.
  store.stop();
  heard.remove();
  cleanup();
}

afterEach(() => {
  vi.useRealTimers();
});

it('whoever changes their mind finds in the agenda what the forms have shown, and nothing else', async () => {
  // Paris is still at +01:00 on that Monday, so the clock shows 08:00 there, when the salon opens.
  vi.useFakeTimers({ now: new Date(`${MONDAY}T08:00:00+01:00`) });
  setTimeZone('Europe/Paris');
  const faults: string[] = [];
  // The walks run one after another, for they share the fake clock and the mounted document. A
  // fault ends only its own walk, and the test reports them together.
  for (const seed of SEEDS) await walk(seed, 80).catch((error: Error) => faults.push(error.message));
  expect(faults).toEqual([]);
});
