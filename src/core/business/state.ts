/*
 * Keeps the loaded salons in an immutable Map, keyed by business id, and applies the actions to
 * them. A load goes through `normalisedBusiness`, which turns calendars and services into
 * filtered, sorted trees and lays unsaved calendar edits over the new settings. The other actions
 * go through `change`, so they have an effect only once the salon has been loaded. Each record
 * holds the raw sets (`originalCalendars`, `originalServices`) beside the trees made from them,
 * and the raw sets decide whether a tree must be built again.
 */
import { Map, OrderedMap } from 'immutable';
import { deepEqual } from '../../helpers/deepEqual';
import { keepEqual } from '../../helpers/keepEqual';
import { bySortThenName } from '../../helpers/ordering';
import { reducer } from '../store/reducer';
import {
  businessExportListHaveLoaded,
  businessHasLoaded,
  customerSearchApiKeyHasLoaded,
  serviceFormulasWereUpdated,
  serviceFormulaWasUpdated,
  setPendingDescriptionRequest,
  setPendingDescriptionRequestLoading,
  userPendingCalendarSettings,
  userResettingCalendarSettings,
  userSortedCalendarSetting,
  userToggledCalendarSetting,
} from './actions';
import type {
  Business,
  BusinessSettings,
  Calendar,
  Formula,
  Keyed,
  LoadedBusiness,
  LoadedSet,
  Service,
  Tree,
} from './records';

type Businesses = Map<string, Business>;

/**
 * What a child needs to be filtered and sorted. A `deletedAt` that is missing, null or 0 counts as
 * not deleted.
 */
interface Hideable {
  readonly name?: string;
  readonly sort?: number | null;
  readonly deletedAt?: number | null;
  readonly appHidden?: boolean;
}

/** A tree without what is deleted or hidden, in the order in which the salon shows it. */
export function cleanedTree<Child extends Hideable>(sets: Keyed<LoadedSet<Child>> = {}): Tree<Child> {
  // A set goes only for `deletedAt`, while a child goes for `appHidden` too. A set that loses all
  // its children stays, with an empty map.
  return OrderedMap(Object.entries(sets))
    .filter((set) => !set.deletedAt)
    .sort(bySortThenName)
    .map((set) => ({
      ...set,
      children: OrderedMap(Object.entries(set.children ?? {}))
        .filter((child) => !child.deletedAt && !child.appHidden)
        .sort(bySortThenName),
    }));
}

/** The loaded settings, with the edits that the user has not saved yet laid over them. */
function settingsWithEdits(loaded: BusinessSettings | undefined, previous: Business | undefined): Business['settings'] {
  // The e-mail list comes by an action of its own, so it is carried over from the held record and
  // wins over a loaded one. When it is undefined, `added` is false, and spreading false adds
  // nothing.
  const exportEmails = previous?.settings.pos?.exportEmails;
  const added = exportEmails !== undefined && { pos: { ...loaded?.pos, exportEmails } };
  if (!loaded) return { ...added };
  // Taken from the load before any edit is laid over it, so that a reset returns to the loaded
  // values and the next load can tell edits from them.
  const initialCalendarSettings = { calendar: loaded.calendar ?? {}, useColoredCalendar: loaded.useColoredCalendar };
  const before = previous?.settings;
  const initial = before?.initialCalendarSettings;
  // An edit is a key whose held value differs from the one of the former load. If `a` was loaded
  // as enabled and the user disabled it, `a` stays disabled after a new load, while an untouched
  // `b` takes its new value. Without a former baseline nothing counts as an edit.
  const calendarEdits = Object.entries((initial && before.calendar) ?? {}).filter(
    ([key, setting]) => !deepEqual(setting, initial?.calendar[key]),
  );
  const colorsAreEdited = initial && before.useColoredCalendar !== initial.useColoredCalendar;
  return {
    ...loaded,
    ...added,
    ...(calendarEdits.length > 0 && { calendar: { ...loaded.calendar, ...Object.fromEntries(calendarEdits) } }),
    ...(colorsAreEdited && { useColoredCalendar: before.useColoredCalendar }),
    initialCalendarSettings,
  };
}

/** The record as the store holds it. What came in holds; what is equal to the former one stays the same object. */
export function normalisedBusiness(loaded: LoadedBusiness, previous?: Business): Business {
  const { calendars = {}, services = {}, settings, ...fields } = loaded;
  // The comparison by identity further down relies on this: equal calendars come back as the
  // former object, and the former tree is then reused instead of being built again.
  const originalCalendars = keepEqual(previous?.originalCalendars, calendars);
  const originalServices = keepEqual(previous?.originalServices, services);
  // The four fields copied from the former record are set by other actions. They stand before
  // `fields`, so a load that brings one of them wins; other former fields that the load lacks are
  // gone.
  return keepEqual(previous, {
    ...(previous && {
      algoliaApiKey: previous.algoliaApiKey,
      pendingDescriptionRequest: previous.pendingDescriptionRequest,
      pendingDescriptionRequestLoading: previous.pendingDescriptionRequestLoading,
      pendingCalendarSettings: previous.pendingCalendarSettings,
    }),
    ...fields,
    calendars:
      previous?.originalCalendars === originalCalendars ? previous.calendars : cleanedTree<Calendar>(originalCalendars),
    originalCalendars,
    services:
      previous?.originalServices === originalServices ? previous.services : cleanedTree<Service>(originalServices),
    originalServices,
    settings: settingsWithEdits(settings, previous),
  });
}

/** Changes a salon that is held; one that is not stays absent. */
const change = (businesses: Businesses, businessId: string, changed: (business: Business) => Business): Businesses => {
  const business = businesses.get(businessId);
  // An unknown id returns the very same Map, so nothing that compares by identity sees a change.
  return business ? businesses.set(businessId, changed(business)) : businesses;
};

/**
 * Merges one level deep only: a given `calendar` or `pos` replaces the whole former one, so
 * callers spread the old value in when they want to keep its other keys.
 */
const withSettings = (business: Business, settings: Partial<Business['settings']>): Business => ({
  ...business,
  settings: { ...business.settings, ...settings },
});

/**
 * Changes the raw set and builds the tree again from it, so that both agree. A later load is
 * compared with the raw set; had only the tree changed, a load equal to the old raw set would keep
 * the changed tree.
 */
function withFormula(business: Business, setId: string, serviceId: string, formula: Formula | undefined): Business {
  const set = business.originalServices[setId];
  const service = set?.children?.[serviceId];
  // An unknown set or service leaves the business as it is, so one bad entry does not stop the
  // rest of a batch.
  if (!set || !service) return business;
  const children = { ...set.children, [serviceId]: { ...service, formula } };
  const originalServices = { ...business.originalServices, [setId]: { ...set, children } };
  return { ...business, originalServices, services: cleanedTree(originalServices) };
}

/**
 * A batch of formulas is folded over one business, each step starting from the result of the one
 * before, so the last update of the same service wins. A reset puts back only the calendar and its
 * colour choice; without a baseline it changes nothing.
 */
export const businesses = reducer<Businesses>(Map(), (slice) =>
  slice
    .on(businessHasLoaded, (state, { id, business }) => state.set(id, normalisedBusiness(business, state.get(id))))
    .on(serviceFormulaWasUpdated, (state, { businessId, serviceSetId, serviceId, formula }) =>
      change(state, businessId, (business) => withFormula(business, serviceSetId, serviceId, formula)),
    )
    .on(serviceFormulasWereUpdated, (state, { businessId, formulaUpdates = [] }) =>
      change(state, businessId, (business) =>
        formulaUpdates.reduce(
          (changed, { serviceSetId, serviceId, formula }) => withFormula(changed, serviceSetId, serviceId, formula),
          business,
        ),
      ),
    )
    .on(customerSearchApiKeyHasLoaded, (state, { businessId, apiKey }) =>
      change(state, businessId, (business) => ({ ...business, algoliaApiKey: apiKey })),
    )
    .on(businessExportListHaveLoaded, (state, { businessId, emailList }) =>
      change(state, businessId, (business) =>
        withSettings(business, { pos: { ...business.settings.pos, exportEmails: emailList } }),
      ),
    )
    .on(setPendingDescriptionRequest, (state, { businessId, pendingDescriptionRequest }) =>
      change(state, businessId, (business) => ({ ...business, pendingDescriptionRequest })),
    )
    .on(setPendingDescriptionRequestLoading, (state, { businessId, pendingDescriptionRequestLoading }) =>
      change(state, businessId, (business) => ({ ...business, pendingDescriptionRequestLoading })),
    )
    .on(userPendingCalendarSettings, (state, { businessId, pending }) =>
      change(state, businessId, (business) => ({ ...business, pendingCalendarSettings: pending })),
    )
    .on(userResettingCalendarSettings, (state, { businessId }) =>
      change(state, businessId, (business) => withSettings(business, business.settings.initialCalendarSettings ?? {})),
    )
    .on(userToggledCalendarSetting, (state, { businessId, setting: { key, enabled, order } }) =>
      change(state, businessId, (business) =>
        withSettings(
          business,
          key === 'useColoredCalendar'
            ? { useColoredCalendar: enabled }
            : { calendar: { ...business.settings.calendar, [key]: { enabled, order } } },
        ),
      ),
    )
    .on(userSortedCalendarSetting, (state, { businessId, settings, sort }) =>
      change(state, businessId, (business) => {
        // `sort` gives ids and decides which settings remain: an id without a setting is skipped,
        // and a setting whose id is not in `sort` is left out.
        const sorted = sort.flatMap((id) => settings[id] ?? []);
        // The result is keyed by each setting's `key`, not by its id. With `sort` as ['2', '1']
        // and keys 'x' for '1' and 'y' for '2', it holds `y`, then `x`. `order` is copied, not
        // worked out from the position.
        const calendar = Object.fromEntries(sorted.map(({ key, enabled, order }) => [key, { enabled, order }]));
        return withSettings(business, { calendar });
      }),
    ),
);
