/*
 * Keeps visits, bindings and attendances in three slices of one shape: records by id, days by
 * calendar, and series by calendar. Whole loads, reloads of past days and single events pass
 * through shared helpers, with a reader for each kind that turns raw data into a record. Smaller
 * slices track the visits being awaited and the ids to highlight. The selectors at the end read
 * these slices; those that gather series across calendars are memoized.
 */
import { createSelector } from '@reduxjs/toolkit';
import { Map, Set } from 'immutable';
import type { ActionCreator } from '../core/store/action';
import { reducer } from '../core/store/reducer';
import type { State } from '../core/store/state';
import {
  attendanceAddedOrUpdated,
  attendanceRemoved,
  bindingAddedOrUpdated,
  bindingRemoved,
  bindingsWereCreated,
  calendarsHaveLoaded,
  cleanVevenState,
  createdBindingsWereHighlighted,
  createdVeventsWereHighlighted,
  passedDaysHaveLoaded,
  recurringAttendanceAddedOrUpdated,
  recurringAttendanceRemoved,
  recurringBindingAddedOrUpdated,
  recurringBindingRemoved,
  recurringVeventAddedOrUpdated,
  recurringVeventRemoved,
  requestVevents,
  veventAddedOrUpdated,
  veventRemoved,
  veventsFetched,
  veventsWereCreated,
  veventTimeout,
} from './actions';
import {
  type Bindings,
  type Items,
  noItems,
  readAttendance,
  readBinding,
  readBindingSeries,
  readSeries,
  readVevent,
  type Vevents,
  withCalendars,
  withItem,
  withoutItem,
  withPassedDays,
  withSeries,
} from './contents';
import type { Vevent } from './records';

/**
 * A visit has one record in `byId`, however many calendars show it, while its place in `days`
 * belongs to one calendar. That is why the single events carry a calendarId, which goes to the
 * reader and to the helper alike. A series is removed by the same helper that adds it, given
 * `undefined` in place of a record.
 */
export const vevents = reducer<Vevents>(noItems, (slice) =>
  slice
    .on(calendarsHaveLoaded, (state, { contents }) => withCalendars(state, contents.vevents))
    .on(passedDaysHaveLoaded, (state, { contents, ...of }) => withPassedDays(state, contents.vevents, of))
    .on(veventAddedOrUpdated, (state, { veventId: id, calendarId, vevent }) =>
      withItem(state, { id, calendarId }, readVevent(vevent, { id, calendarId })),
    )
    .on(veventRemoved, (state, { veventId: id, calendarId }) => withoutItem(state, { id, calendarId }))
    .on(recurringVeventAddedOrUpdated, (state, { veventId: id, calendarId, vevent }) =>
      withSeries(state, { id, calendarId }, readSeries(vevent, { id, calendarId })),
    )
    .on(recurringVeventRemoved, (state, { veventId: id, calendarId }) =>
      withSeries(state, { id, calendarId }, undefined),
    )
    .on(veventsFetched, (state, { vevents: fetched }) => {
      // Each fetched entry maps ids to raw visits, so the entries are flattened first, and what
      // the reader turns down is left out.
      const records = fetched
        .flatMap((entry) => Object.entries(entry))
        .map(([id, vevent]) => readVevent(vevent, { id, calendarId: '' }))
        .filter((record) => record !== undefined);
      // Only `byId` changes: a fetched visit can be looked up by its id, but this puts it on no
      // calendar day. A record already held under the same id is replaced.
      return { ...state, byId: state.byId.merge(records.map((record) => [record.id, record])) };
    }),
);

/**
 * Takes the same course as visits with readers of its own, but has no fetch by id.
 */
export const bindings = reducer<Bindings>(noItems, (slice) =>
  slice
    .on(calendarsHaveLoaded, (state, { contents }) => withCalendars(state, contents.bindings))
    .on(passedDaysHaveLoaded, (state, { contents, ...of }) => withPassedDays(state, contents.bindings, of))
    .on(bindingAddedOrUpdated, (state, { bindingId: id, calendarId, binding }) =>
      withItem(state, { id, calendarId }, readBinding(binding, { id, calendarId })),
    )
    .on(bindingRemoved, (state, { bindingId: id, calendarId }) => withoutItem(state, { id, calendarId }))
    .on(recurringBindingAddedOrUpdated, (state, { bindingId: id, calendarId, binding }) =>
      withSeries(state, { id, calendarId }, readBindingSeries(binding, { id, calendarId })),
    )
    .on(recurringBindingRemoved, (state, { bindingId: id, calendarId }) =>
      withSeries(state, { id, calendarId }, undefined),
    ),
);

/**
 * Uses the record type of visits and their reader for series; only single attendances have a
 * reader of their own.
 */
export const attendances = reducer<Vevents>(noItems, (slice) =>
  slice
    .on(calendarsHaveLoaded, (state, { contents }) => withCalendars(state, contents.attendances))
    .on(passedDaysHaveLoaded, (state, { contents, ...of }) => withPassedDays(state, contents.attendances, of))
    .on(attendanceAddedOrUpdated, (state, { attendanceId: id, calendarId, attendance }) =>
      withItem(state, { id, calendarId }, readAttendance(attendance, { id, calendarId })),
    )
    // Cancelled visits keep their records; an attendance without one was deleted.
    .on(attendanceRemoved, (state, { attendanceId: id, calendarId }) => ({
      ...withoutItem(state, { id, calendarId }),
      byId: state.byId.delete(id),
    }))
    .on(recurringAttendanceAddedOrUpdated, (state, { attendanceId: id, calendarId, attendance }) =>
      withSeries(state, { id, calendarId }, readSeries(attendance, { id, calendarId })),
    )
    .on(recurringAttendanceRemoved, (state, { attendanceId: id, calendarId }) =>
      withSeries(state, { id, calendarId }, undefined),
    ),
);

/** Visits that were asked for by their ids and have not come yet. */
export const loadingVevents = reducer<Map<string, 'loading' | 'timeout'>>(Map(), (slice) =>
  slice
    .on(requestVevents, (state, { veventIds }) =>
      state.merge(Object.keys(veventIds).map((id): [string, 'loading'] => [id, 'loading'])),
    )
    .on(veventTimeout, (state, { veventId }) => state.set(veventId, 'timeout'))
    .on(veventAddedOrUpdated, (state, { veventId }) => state.delete(veventId))
    .on(cleanVevenState, () => Map()),
);

/** What this user has just written, for some seconds. */
const highlighted = <Payload>(
  [begins, ends]: readonly [ActionCreator<never, Payload>, ActionCreator<never, Payload>],
  idsOf: (payload: Payload) => readonly string[],
) =>
  reducer<Set<string>>(Set(), (slice) =>
    slice
      .on(begins, (state, payload) => state.union(idsOf(payload)))
      .on(ends, (state, payload) => state.subtract(idsOf(payload))),
  );

/**
 * The first action of the pair adds its ids and the second takes out just those that it names, so
 * writes in quick succession don't end each other's highlight: after a and b were created, the end
 * of a leaves b.
 */
export const lastCreatedVevents = highlighted([veventsWereCreated, createdVeventsWereHighlighted], ({ ids }) => ids);
/**
 * The payload holds one id, which is wrapped because the helper works on lists.
 */
export const lastCreatedBindings = highlighted([bindingsWereCreated, createdBindingsWereHighlighted], ({ id }) => [id]);

/** The series of all calendars by their ids; one that stands in several calendars is the same in each. */
const seriesById = <Series>(items: Items<unknown, Series>): Map<string, Series> =>
  Map(items.series.valueSeq().flatMap((ofCalendar) => ofCalendar.entrySeq()));

/**
 * Holds cancelled visits too, and fetched ones that stand on no calendar day. Callers that want
 * only living visits have to check `deletedAt`, as `sourceOf` does.
 */
export const veventsSelector = ({ vevents }: State) => vevents.byId;
/** The steps of a visit that are held. */
export const stepsOfVisit = (state: State, ids: readonly string[]): readonly Vevent[] =>
  ids.flatMap((id) => veventsSelector(state).get(id) ?? []);
/**
 * Nested by calendar, then by day such as "2024-05-10", then by visit id.
 */
export const calendarVeventsSelector = ({ vevents }: State) => vevents.days;
export const calendarRecurringVeventsSelector = ({ vevents }: State) => vevents.series;
/**
 * Depends on the series alone, so a change to a single visit gives back the same map and wakes no
 * subscriber. As the map is derived from all calendars, a series is in it for as long as one of
 * them has it. `noItems` merely fills up the shape that `seriesById` takes.
 */
export const recurringVeventsSelector = createSelector([({ vevents }: State) => vevents.series], (series) =>
  seriesById({ ...noItems, series }),
);

/**
 * The plain lookups return parts of the state as they are, so their identity changes only when the
 * slice does and they need no memoizing.
 */
export const bindingsSelector = ({ bindings }: State) => bindings.byId;
export const calendarBindingsSelector = ({ bindings }: State) => bindings.days;
export const calendarRecurringBindingsSelector = ({ bindings }: State) => bindings.series;
/**
 * A series that stands in two calendars appears once, since both entries fall on the same key.
 */
export const recurringBindingsSelector = createSelector([({ bindings }: State) => bindings.series], (series) =>
  seriesById({ ...noItems, series }),
);

/**
 * Unlike cancelled visits, a removed attendance is no longer found here: its reducer deletes the
 * record as well.
 */
export const businessAttendances = ({ attendances }: State) => attendances.byId;
export const calendarAttendancesSelector = ({ attendances }: State) => attendances.days;
export const calendarRecurringAttendancesSelector = ({ attendances }: State) => attendances.series;
/**
 * Where an occurrence is meant, `sourceOf` looks up attendances here and visits in
 * `recurringVeventsSelector`.
 */
export const businessRecurringAttendances = createSelector([({ attendances }: State) => attendances.series], (series) =>
  seriesById({ ...noItems, series }),
);

/** Whether one of the visits has not arrived. */
export const someVeventIsMissing = (state: State, { veventIds }: { readonly veventIds: readonly string[] }): boolean =>
  !veventIds.every((id) => veventsSelector(state).has(id));
