import type { Map } from 'immutable';
import type { DateTime } from 'luxon';
import { atTime } from '../../calendar/floatingTime';
import { dayKeyOf } from '../../calendar/openingHours';
import { type Binding, idsOf, type RecurringBinding } from '../../calendar/records';
import type { BindingRequest, FormRule } from '../../calendar/requests';
import { formRuleOf } from '../../calendar/series';
import { bindingsSelector, recurringBindingsSelector } from '../../calendar/state';
import { skillsFromServices } from '../../catalogue/services/formulas';
import { businessOrderedServicesTree } from '../../catalogue/services/state';
import { businessAllCalendars, type CalendarType } from '../../core/business/calendars';
import type { Service, Tree } from '../../core/business/records';
import type { AgendaItem } from '../../core/modalScreens';
import type { State } from '../../core/store/state';
import { formatDate, parseDate } from '../../helpers/dates';
import { movedRule } from '../date/ruleEdits';
import { bindingsOfCell, getOpeningHours } from '../selectors';
import { firstFreeRange } from './freeTime';

export interface BindingFormState {
  readonly start: DateTime;
  readonly duration: number;
  readonly allDay: boolean;
  readonly rrule: FormRule | null;
  readonly peopleCalendars: readonly string[];
  readonly resourcesCalendars: readonly string[];
  readonly services: readonly string[];
}

/** Whoever has left is left out, while a cabin stays. */
function calendarsOf(state: State, joined: string | undefined) {
  const calendars = businessAllCalendars(state);
  const ofType = (type: CalendarType) => idsOf(joined).filter((id) => calendars.get(id)?.type === type);
  return {
    peopleCalendars: ofType('people').filter((id) => !calendars.get(id)?.deletedAt),
    resourcesCalendars: ofType('resources'),
  };
}

interface Catalogue {
  readonly tree: Tree<Service>;
  readonly services: Map<string, Service>;
}

/** The services that one of the calendars at least can do; all when there is no calendar. */
export function offeredServices({ tree, services }: Catalogue, calendarIds: readonly string[]): Tree<Service> {
  if (calendarIds.length === 0) return tree;
  const able = new Set(calendarIds.flatMap((id) => skillsFromServices(tree, id, services)));
  return tree
    .map((set) => ({ ...set, children: set.children.filter((_, id) => able.has(id)) }))
    .filter(({ children }) => children.size > 0);
}

function newBinding(state: State, { calendarId = '', day = '' }: AgendaItem): BindingFormState {
  const midnight = parseDate(day, 'isoDay');
  const hours = getOpeningHours(state)[dayKeyOf(midnight)];
  const [from, to] = firstFreeRange(hours, bindingsOfCell(state, { calendarId, day }));
  const catalogue = { tree: businessOrderedServicesTree(state), services: state.services };
  return {
    start: parseDate(atTime(day, from), 'isoMinute'),
    duration: to - from,
    allDay: false,
    rrule: null,
    ...calendarsOf(state, calendarId),
    services: offeredServices(catalogue, [calendarId])
      .valueSeq()
      .flatMap(({ children }) => children.keySeq())
      .toArray(),
  };
}

const storedBinding = (state: State, { id = '', occurence }: AgendaItem): Binding | RecurringBinding | undefined => {
  const stored = occurence ? recurringBindingsSelector(state).get(id) : bindingsSelector(state).get(id);
  return stored?.deletedAt ? undefined : stored;
};

/** What the form begins with: of a series its first date. Nothing when the binding is gone. */
export function openBinding(state: State, item: AgendaItem): BindingFormState | null {
  if (!item.id) return newBinding(state, item);
  const stored = storedBinding(state, item);
  if (!stored) return null;
  const start = 'rrule' in stored ? (stored.rrule.dtStart ?? '') : stored.start;
  return {
    start: parseDate(start, 'isoMinute'),
    duration: stored.duration,
    allDay: Boolean(stored.allDay),
    rrule: 'rrule' in stored ? formRuleOf(stored.rrule) : null,
    ...calendarsOf(state, stored.calendars),
    services: idsOf(stored.services),
  };
}

/** On the same day the end stays where it was. */
export const withStart = (form: BindingFormState, start: DateTime): BindingFormState => {
  const isSameDay = form.start.hasSame(start, 'day');
  const later = start.hour * 60 + start.minute - (form.start.hour * 60 + form.start.minute);
  return {
    ...form,
    start,
    duration: isSameDay ? form.duration - later : form.duration,
    rrule: form.rrule && movedRule(form.rrule, form.start, start),
  };
};

export function requestOfForm({ start, duration, allDay, ...form }: BindingFormState): BindingRequest {
  return {
    ...form,
    start: formatDate(allDay ? start.startOf('day') : start, 'isoMinute'),
    duration: allDay ? 1440 : duration,
    allDay,
  };
}
