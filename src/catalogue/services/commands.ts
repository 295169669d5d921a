/*
 * Works out which values change when services or their sets are created, updated, deleted or
 * restored, and returns them keyed by path for the caller to write. Paths of sets and services go
 * through inServices, while the salon's own payment setting lies elsewhere and is merged in beside
 * them. Deleting and restoring depend on each other: what is hidden gets the same time as the
 * deleted set, and restoring compares the two.
 */
import type { Keyed, LoadedSet, Service } from '../../core/business/records';
import { below } from '../../helpers/records';
import {
  changeEntry,
  deleteEntry,
  deleteSet,
  moveEntry,
  nextSort,
  placeIn,
  recolourSet,
  restoreSet,
  setHolding,
  type Values,
} from '../commands';

/** What people do with services. Each command gives all that it changes, by paths below the salon's record. */

export interface ServicesOfSalon {
  readonly sets: Keyed<LoadedSet<Service>>;
  /** The salon takes online payments for all of them. */
  readonly isPaidOnline: boolean;
}

const inServices = (values: Values): Values => below('services', values);

/** The salon no longer has all its services paid online as soon as one isn't. */
const notAllPaidOnline = ({ isPaidOnline }: ServicesOfSalon): Values =>
  isPaidOnline ? { 'settings/onlinePayment/onlinePayment': false } : {};

/** What packages are made of, deleted packages included: they may come back. */
const stepsOfPackages = (sets: ServicesOfSalon['sets'], exceptSetId?: string): ReadonlySet<string> =>
  new Set(
    Object.entries(sets)
      .filter(([setId]) => setId !== exceptSetId)
      .flatMap(([, { children }]) => Object.values(children ?? {}))
      .flatMap(({ sequence }) => Object.values(sequence ?? {}).flatMap((step) => step?.serviceId ?? [])),
  );

/** A package keeps a service to point at. */
const hideService = (place: string, { webHidden, bookable }: Service, at: number): Values =>
  changeEntry(place, { appHidden: true, webHidden: true, bookable: false, hiddenWith: { webHidden, bookable, at } });

export const createServiceSet = ({ sets }: ServicesOfSalon, setId: string, fields: object): Values =>
  inServices({ [setId]: { ...fields, sort: nextSort(sets) } });

export function updateServiceSet(
  salon: ServicesOfSalon,
  setId: string,
  fields: Omit<LoadedSet<Service>, 'children'>,
): Values {
  const set = salon.sets[setId] ?? {};
  const { color, onlinePayment } = fields;
  // Deleted and hidden services keep their own payment setting when that of the set changes.
  const shown = Object.entries(set.children ?? {}).filter(([, service]) => !service.deletedAt && !service.appHidden);
  // Undefined means that the form left a field alone, whereas false is a real choice that must be
  // passed on. Spreading a condition that is false adds nothing.
  return {
    ...inServices({
      ...changeEntry(setId, fields),
      ...(color !== undefined && recolourSet(setId, set, color)),
      ...(onlinePayment !== undefined &&
        Object.fromEntries(shown.map(([id]) => [`${placeIn(setId, id)}/onlinePayment`, onlinePayment === true]))),
    }),
    ...(onlinePayment === false && notAllPaidOnline(salon)),
  };
}

export function deleteServiceSet({ sets }: ServicesOfSalon, setId: string, at: number): Values {
  const set = sets[setId] ?? {};
  // Packages in this set go away with it, so their steps don't count as needed.
  const needed = stepsOfPackages(sets, setId);
  // A needed service that is hidden already is left out, since hiding it again would overwrite the
  // values kept in `hiddenWith`.
  const kept = Object.entries(set.children ?? {}).filter(
    ([id, { deletedAt, appHidden }]) => needed.has(id) && !deletedAt && !appHidden,
  );
  return inServices(
    Object.assign(
      // What was deleted before stays deleted when the set comes back.
      deleteSet(setId, set, at, (id, { deletedAt }) => !needed.has(id) && !deletedAt),
      ...kept.map(([id, service]) => hideService(placeIn(setId, id), service, at)),
    ),
  );
}

/** What was hidden with the set is shown as before. */
export function restoreServiceSet({ sets }: ServicesOfSalon, setId: string): Values {
  const set = sets[setId] ?? {};
  const shownAgain = Object.entries(set.children ?? {}).flatMap(([id, { hiddenWith }]) => {
    // Equal times mean that the service was hidden by the deletion of this set. One hidden at 3
    // stays hidden when a set deleted at 9 comes back.
    if (!hiddenWith || hiddenWith.at !== set.deletedAt) return [];
    const { webHidden, bookable } = hiddenWith;
    return [changeEntry(placeIn(setId, id), { appHidden: null, webHidden, bookable, hiddenWith: null })];
  });
  return inServices(Object.assign(restoreSet(setId, set), ...shownAgain));
}

/**
 * `sort` follows the spread, so it wins over one in `fields`. After sorts 1 to 4 the new service
 * gets 5, even if some of those are deleted.
 */
export const createService = (
  { sets }: ServicesOfSalon,
  setId: string,
  serviceId: string,
  fields: Partial<Service>,
): Values => inServices({ [placeIn(setId, serviceId)]: { ...fields, sort: nextSort(sets[setId]?.children) } });

interface ServiceUpdate {
  readonly serviceId: string;
  /**
   * The set in which the form found the service; it may have been moved since.
   */
  readonly from: string;
  readonly to: string;
  readonly changes: Partial<Service>;
}

export function updateService(salon: ServicesOfSalon, { serviceId, from, to, changes }: ServiceUpdate): Values {
  const { sets } = salon;
  // The place where the service is now goes before the one the form knew, which serves when no set
  // holds it.
  const held = setHolding(sets, serviceId) ?? from;
  // If the form kept the set, the service stays where it is. With `dry` now in `cuts` and both
  // `from` and `to` at `packages`, the goal is `cuts`, so an old form doesn't move it back.
  const goal = from === to ? held : to;
  // `formulaWas` is kept out of the entry written at the new place; a change in place still
  // receives it.
  const { formulaWas: _, ...moved } = changes;
  const isOffline = changes.onlinePayment === false;
  // Looks at the set where the service ends up, and writes to it only if it says true now.
  const setIsPaidOnline = sets[goal]?.onlinePayment === true;
  return {
    ...inServices({
      ...(goal === held
        ? changeEntry(placeIn(held, serviceId), changes)
        : moveEntry({ entryId: serviceId, from: held, to: goal, sets, changes: moved })),
      ...(isOffline && setIsPaidOnline && { [`${goal}/onlinePayment`]: false }),
    }),
    ...(isOffline && notAllPaidOnline(salon)),
  };
}

export const deleteService = ({ sets }: ServicesOfSalon, setId: string, serviceId: string, at: number): Values => {
  const place = placeIn(setId, serviceId);
  const service = sets[setId]?.children?.[serviceId] ?? {};
  // Here packages of the service's own set count as well, since they stay. `cut`, a step of
  // `both`, is hidden, while `dry` gets its `deletedAt`.
  return inServices(stepsOfPackages(sets).has(serviceId) ? hideService(place, service, at) : deleteEntry(place, at));
};
