import { createSelector } from '@reduxjs/toolkit';
import { Map, OrderedMap, Set } from 'immutable';
import type { Formula, Keyed, LoadedSet, Service, ServiceStep, Tree } from '../../core/business/records';
import { currentBusiness } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { bySortThenName } from '../../helpers/ordering';
import { calendarsFromFormula, stepsOf } from './formulas';

type ServiceOfSet = Service & { readonly setId: string };

export const businessOrderedAllServicesIncludingHidden = createSelector(
  (state: State) => currentBusiness(state)?.originalServices,
  (sets: Keyed<LoadedSet<Service>> = {}): OrderedMap<string, ServiceOfSet> =>
    OrderedMap(
      OrderedMap(Object.entries(sets))
        .sort(bySortThenName)
        .entrySeq()
        .flatMap(([setId, { children = {} }]) =>
          OrderedMap(Object.entries(children))
            .sort(bySortThenName)
            .entrySeq()
            .map(([id, service]): [string, ServiceOfSet] => [id, { ...service, setId }]),
        ),
    ),
);

/** What a fixed sum can be asked for. Sets left empty are dropped. */
export const businessOrderedServicesTreeWithFixedPrice = createSelector(
  (state: State) => currentBusiness(state)?.services,
  (tree: Tree<Service> = OrderedMap()): Tree<Service> =>
    tree
      .map((set) => ({
        ...set,
        children: set.children.filter(
          ({ deletedAt, appHidden, prices }) =>
            !deletedAt && !appHidden && !prices?.min && !prices?.max && !prices?.onQuotation,
        ),
      }))
      .filter(({ children }) => children.size > 0),
);

const setOfFormula = (formula: Formula | null | undefined): Set<string> => Set(calendarsFromFormula(formula));

const pauseCalendars = ({ calendars }: ServiceStep): Set<string> => Set((calendars ?? '').split(',').filter(Boolean));

interface Skills {
  /** What a service needs, by its id. */
  readonly services: Map<string, Set<string>>;
  /** The calendars that a pause keeps busy, by service and step. */
  readonly pauses: Map<string, Map<string, Set<string>>>;
}

export const skillsByService = createSelector(businessOrderedAllServicesIncludingHidden, (services): Skills => {
  const skillsOfStep = (step: ServiceStep) =>
    step.serviceId === 'PAUSE' ? pauseCalendars(step) : setOfFormula(services.get(step.serviceId)?.formula);
  return {
    services: Map(
      services.map((service) =>
        service.sequence
          ? Set.union(stepsOf(service).map(([, step]) => skillsOfStep(step)))
          : setOfFormula(service.formula),
      ),
    ),
    pauses: Map(
      services
        .map((service) =>
          Map(
            stepsOf(service)
              .filter(([, step]) => step.serviceId === 'PAUSE' && pauseCalendars(step).size > 0)
              .map(([key, step]): [string, Set<string>] => [key, pauseCalendars(step)]),
          ),
        )
        .filter((pauses) => pauses.size > 0),
    ),
  };
});
