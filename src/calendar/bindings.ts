/*
 * Creates, changes and deletes bindings, single or recurring, through three sagas that share their
 * steps. The stored binding is looked up in the state, its removal becomes a set of database paths
 * and values, and the new record joins them in one persist at the root. A binding is stored once
 * under each of its calendars, so one change touches several paths. Lookup and checks come before
 * the write, so a failure there leaves the database as it was.
 */
import { call, delay, put, type SagaGenerator, select, spawn } from 'typed-redux-saga';
import { currentUserName } from '../auth/state';
import { businessAllServices } from '../catalogue/services/state';
import { businessCalendarTypes, type CalendarType } from '../core/business/calendars';
import type { Service } from '../core/business/records';
import { persist, pushId } from '../data/database';
import { asList } from '../helpers/lists';
import { bindingAddedOrUpdated, bindingsWereCreated, createdBindingsWereHighlighted } from './actions';
import { withEdits } from './edits';
import { atTime, dayOf, daysBetween, movedByDays, timeOf } from './floatingTime';
import { VisitIsGone } from './gone';
import { type Binding, idsOf, type RecurringBinding } from './records';
import type { StoredRule } from './recurrence';
import {
  type BindingCreation,
  type BindingDeletion,
  type BindingRequest,
  type BindingUpdate,
  RRULE_UPDATE_ALL,
  RRULE_UPDATE_FUTURE,
  RRULE_UPDATE_INSTANCE,
  RRULE_UPDATE_KEEP_INSTANCE,
  type RruleUpdateType,
  storedRruleFromForm,
} from './requests';
import {
  continuedSeries,
  editedRule,
  endBefore,
  formRuleOf,
  rewrittenSeries,
  ruleOfStep,
  type SeriesPlan,
  startOnDay,
  takesPlaceBefore,
  takesPlaceOn,
} from './series';
import { bindingsSelector, recurringBindingsSelector } from './state';
import type { Values } from './veventWrites';

/** Writing of bindings, which tie staff to cabins and devices for a time. */

type Services = {
  readonly entries: () => Iterable<[string, Service]>;
  readonly get: (id: string) => Service | undefined;
};

/** Hidden services come along with the composite services that they are a part of, and only with these. */
export function withHiddenSteps(selected: readonly string[], services: Services): string[] {
  // Example: A is selected, whose sequence names the hidden H, and so is a hidden K. parts is {H}
  // and the result is [A, H]: K falls out, since no selected service contains it.
  const parts = new Set(selected.flatMap((id) => asList(services.get(id)?.sequence).map(({ serviceId }) => serviceId)));
  const hidden = [...services.entries()].filter(([, { appHidden }]) => appHidden).map(([id]) => id);
  const shown = selected.filter((id) => !hidden.includes(id) || parts.has(id));
  return selected.length === 0 ? [] : [...new Set([...shown, ...hidden.filter((id) => parts.has(id))])];
}

const single = (calendarId: string, id: string): string => `calendar_bindings/${calendarId}/${id}`;
const recurring = (calendarId: string, id: string): string => `calendar_recurring_bindings/${calendarId}/${id}`;

type PathOf = (calendarId: string, id: string) => string;

const onCalendars = (calendars: readonly string[], id: string, pathOf: PathOf, value: unknown): Values =>
  Object.fromEntries(calendars.map((calendarId) => [pathOf(calendarId, id), value]));

const HIGHLIGHTED = 5000;

/**
 * Takes five seconds, so write spawns it and doesn't hold up its caller.
 */
function* highlight(id: string) {
  yield* put(bindingsWereCreated({ id }));
  yield* delay(HIGHLIGHTED);
  yield* put(createdBindingsWereHighlighted({ id }));
}

/** Days before those that are followed hear nothing from the database. */
function* tellPastDay(id: string, binding: Partial<Binding>) {
  const from = yield* select(({ calendarUI }) => calendarUI.loadingRef);
  // Days compare as text, which is also their order in time. When loading starts at 2026-05-10, a
  // binding on the 9th is told here and one on the 10th is left to the database.
  if (!from || !binding.start || dayOf(binding.start) >= from) return;
  for (const calendarId of [...idsOf(binding.calendars), ...idsOf(binding.removedFrom)]) {
    yield* put(bindingAddedOrUpdated({ bindingId: id, calendarId, binding }));
  }
}

/** What a binding holds whether it repeats or not. */
function* fieldsOf(request: BindingRequest) {
  const calendars = [...request.peopleCalendars, ...request.resourcesCalendars].filter(Boolean);
  if (calendars.length === 0) throw new Error('A binding needs a calendar');
  const services = withHiddenSteps(request.services, yield* select(businessAllServices));
  return {
    calendars: calendars.join(','),
    services: services.join(','),
    duration: request.duration,
    createdBy: yield* select(currentUserName),
    ...(request.allDay && { allDay: true }),
  };
}

type Source =
  | { readonly held: Binding; readonly isRecurring: false }
  | { readonly held: RecurringBinding; readonly isRecurring: true; readonly day: string };

/**
 * The occurrence decides where to look: without one among the single bindings, with one among the
 * series. A single binding marked as deleted counts as missing. Whether a series takes place on
 * that day is left to updateBindings.
 */
function* sourceOf(bindingId: string, occurence: string | null | undefined): SagaGenerator<Source | undefined> {
  if (!occurence) {
    const held = (yield* select(bindingsSelector)).get(bindingId);
    return held && !held.deletedAt ? { held, isRecurring: false } : undefined;
  }
  const held = (yield* select(recurringBindingsSelector)).get(bindingId);
  return held && { held, isRecurring: true, day: dayOf(occurence) };
}

/** What takes a binding away: wholly, from an occurrence on, or for one date. */
function departure(source: Source, type: RruleUpdateType | null | undefined): Values {
  const { id, calendars } = source.held;
  const at = Date.now();
  const removal = (calendarId: string) => ({
    [`${single(calendarId, id)}/deletedAt`]: at,
    [`${single(calendarId, id)}/updatedAt`]: at,
  });
  if (!source.isRecurring) return Object.assign({}, ...idsOf(calendars).map(removal));
  const { rrule } = source.held;
  // Leads to one field of the rule, so the rest of the stored series stays untouched.
  const below =
    (field: string): PathOf =>
    (calendarId) =>
      `${recurring(calendarId, id)}/rrule/${field}`;
  if (type === RRULE_UPDATE_INSTANCE) {
    return onCalendars(idsOf(calendars), id, below(`exDate/${startOnDay(rrule, rrule, source.day)}`), true);
  }
  // Any other type than "all" ends the series before the opened day, provided it takes place
  // earlier at all. For a weekly series from 2026-05-04, opening the 18th sets until; opening the
  // 4th leaves nothing before it, so the whole series goes, as it does without a type.
  return type && type !== RRULE_UPDATE_ALL && takesPlaceBefore(rrule, source.day)
    ? onCalendars(idsOf(calendars), id, below('until'), endBefore(rrule, rrule, source.day))
    : onCalendars(idsOf(calendars), id, recurring, null);
}

interface Written {
  readonly id: string;
  readonly request: BindingRequest;
  readonly plan?: SeriesPlan;
  readonly others?: Values;
  /**
   * The former record of a single binding that keeps its id; it passes on createdAt and its
   * calendars.
   */
  readonly lasting?: Partial<Binding>;
}

function* write({ id, request, plan, others = {}, lasting = {} }: Written) {
  const fields = yield* call(fieldsOf, request);
  const calendars = idsOf(fields.calendars);
  // Example: a binding on a and b, earlier removed from c, is now wanted on b alone. left is c, a,
  // b and removedFrom becomes c, a; the record is written there too, so that those copies name the
  // calendars it has left.
  const left = [...new Set([...idsOf(lasting.removedFrom), ...idsOf(lasting.calendars)])];
  const removedFrom = left.filter((calendarId) => !calendars.includes(calendarId));
  const { createdAt } = lasting;
  const record = plan
    ? { ...fields, rrule: ruleOfStep(plan, plan.start), removedFrom: '' }
    : {
        ...fields,
        start: request.start,
        startTime: timeOf(request.start),
        removedFrom: removedFrom.join(','),
        createdAt: createdAt ?? Date.now(),
        updatedAt: Date.now(),
      };
  const items = plan
    ? onCalendars(calendars, id, recurring, record)
    : onCalendars([...calendars, ...removedFrom], id, single, record);
  // Where both name the same path the new record wins, which updateBindings relies on when it
  // rewrites a series under its own id.
  yield* call(persist, '/', { ...others, ...items });
  if (!plan) yield* call(tellPastDay, id, record);
  yield* spawn(highlight, id);
}

const planFrom = ({ start, rrule }: BindingRequest): SeriesPlan | undefined =>
  rrule ? { start, rule: storedRruleFromForm(rrule), excludedDays: [] } : undefined;

export function* createBindings({ binding: request, pastedFrom }: BindingCreation) {
  // A cut series needs an occurrence for sourceOf to search among the series. Which date it is
  // doesn't matter here, because the whole series is taken away.
  const occurence = pastedFrom?.isRecurring ? (pastedFrom.occurence ?? request.start) : null;
  const source = pastedFrom && (yield* call(sourceOf, pastedFrom.bindingId, occurence));
  const others = source ? departure(source, pastedFrom?.isRecurring ? RRULE_UPDATE_ALL : undefined) : {};
  const id = yield* call(pushId, 'calendar_bindings');
  yield* call(write, { id, request, plan: planFrom(request), others });
}

/** The request, with what others have changed since the form was opened. */
function* presentRequest({ binding: wanted, loaded }: BindingUpdate, { held }: Source): SagaGenerator<BindingRequest> {
  if (!loaded) return wanted;
  const types = yield* select(businessCalendarTypes);
  const ofType = (type: CalendarType) => idsOf(held.calendars).filter((id) => types.get(id) === type);
  const start = 'rrule' in held ? held.rrule.dtStart : held.start;
  const present: BindingRequest = {
    services: idsOf(held.services),
    peopleCalendars: ofType('people'),
    resourcesCalendars: ofType('resources'),
    start: start ?? wanted.start,
    duration: held.duration,
    allDay: held.allDay,
  };
  // The rule comes from the form unmerged; updateBindings sets it against the stored one through
  // editedRule.
  return { ...withEdits({ loaded, wanted, present }), rrule: wanted.rrule };
}

export function* updateBindings(update: BindingUpdate) {
  const { bindingId, rruleUpdateType: type, initialOccurence } = update;
  const source = yield* call(sourceOf, bindingId, initialOccurence);
  // A change to the whole series goes ahead even if the opened date has been taken out since.
  const isGone = source?.isRecurring && type !== RRULE_UPDATE_ALL && !takesPlaceOn(source.held.rrule, source.day);
  if (!source || isGone) throw new VisitIsGone('The binding was deleted meanwhile');
  const request = yield* call(presentRequest, update, source);
  if (!source.isRecurring) {
    if (!request.rrule) return yield* call(write, { id: bindingId, request, lasting: source.held });
    // A single binding that starts to repeat gets a new id, and its old record is marked as
    // deleted in the same write.
    const id = yield* call(pushId, 'calendar_bindings');
    return yield* call(write, { id, request, plan: planFrom(request), others: departure(source, undefined) });
  }

  const { held, day } = source;
  const stored: StoredRule = held.rrule;
  // Example: the first day is 2026-05-04, the 18th was opened and the form now says the 5th. That
  // is one day later, so start falls on the 19th at the form's time.
  const firstDay = dayOf(stored.dtStart ?? request.start);
  // The form shows the first date of the series: left as it is, it stands for the occurrence that was opened.
  const start = atTime(movedByDays(day, daysBetween(firstDay, request.start)), timeOf(request.start));
  // Without a rule in the request the series ends before the opened day, whatever the type, and
  // the date lives on as a single binding. With one, only this date is excluded.
  if (!request.rrule || type === RRULE_UPDATE_INSTANCE) {
    const others = departure(source, request.rrule ? type : RRULE_UPDATE_KEEP_INSTANCE);
    const id = yield* call(pushId, 'calendar_bindings');
    return yield* call(write, { id, request: { ...request, start, rrule: null }, others });
  }
  const former = update.loaded?.rrule ?? formRuleOf(stored);
  const rule = editedRule(request.rrule, former, stored);
  if (type === RRULE_UPDATE_FUTURE) {
    const plan = continuedSeries({ stored, rule, day, start });
    const id = yield* call(pushId, 'calendar_bindings');
    return yield* call(write, { id, request, plan, others: departure(source, type) });
  }
  const plan = rewrittenSeries({ stored, rule, day: firstDay, start: request.start });
  // Clears each calendar the series stood on, and write puts the new record over those it keeps:
  // going from a, b to b, c, only a ends with null.
  const others = onCalendars(idsOf(held.calendars), bindingId, recurring, null);
  return yield* call(write, { id: bindingId, request, plan, others });
}

export function* deleteBindings({ bindingId, rruleUpdateType: type, initialOccurence }: BindingDeletion) {
  const source = yield* call(sourceOf, bindingId, initialOccurence);
  // Unlike a change, deleting what is already gone ends quietly.
  if (!source) return;
  yield* call(persist, '/', departure(source, type));
  if (!source.isRecurring) yield* call(tellPastDay, bindingId, { ...source.held, deletedAt: Date.now() });
}
