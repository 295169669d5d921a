import { createSelector } from '@reduxjs/toolkit';
import { Map, OrderedMap } from 'immutable';
import { businessHasLoaded } from '../../core/business/actions';
import type { Formula, Keyed, LoadedSet, Service, ServiceStep, Tree } from '../../core/business/records';
import { currentBusiness } from '../../core/business/selectors';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import { keepEqual } from '../../helpers/keepEqual';
import { sortMap } from '../../helpers/trees';
import { translate } from '../../i18n/translation';

/** Every service that the salon had while it was open here, by its id: old appointments may name one that is gone. */
export const services = reducer<Map<string, Service>>(Map(), (slice) =>
  slice.on(businessHasLoaded, (state, { business }) =>
    state.withMutations((known) => {
      for (const { children = {} } of Object.values(business.services ?? {})) {
        for (const [id, service] of Object.entries(children)) known.update(id, (former) => keepEqual(former, service));
      }
    }),
  ),
);

const NO_SETS: Keyed<LoadedSet<Service>> = {};
const storedSets = (state: State) => currentBusiness(state)?.originalServices ?? NO_SETS;

/** All sets and services, deleted and hidden ones included, in the order of the salon. */
export const businessAllServicesTree = createSelector(
  storedSets,
  (sets): Tree<Service> =>
    sortMap(OrderedMap(Object.entries(sets)).map((set) => ({ ...set, children: OrderedMap(set.children ?? {}) }))),
);

const withServices = (tree: Tree<Service>, isWanted: (service: Service) => boolean): Tree<Service> =>
  tree.map((set) => ({ ...set, children: set.children.filter(isWanted) }));

const isInUse = ({ deletedAt, appHidden }: Service): boolean => !deletedAt && !appHidden;

export const businessAllVisibleServicesTree = createSelector(businessAllServicesTree, (tree) =>
  withServices(tree, ({ appHidden }) => !appHidden),
);
export const businessAllUndeletedServicesTree = createSelector(businessAllServicesTree, (tree) =>
  withServices(tree, ({ deletedAt }) => !deletedAt),
);
export const businessServicesTree = createSelector(businessAllServicesTree, (tree) =>
  withServices(
    tree.filter((set) => !set.deletedAt),
    isInUse,
  ),
);
export const businessVisibleServicesTree = businessServicesTree;

export const businessAllServices = createSelector(
  businessAllServicesTree,
  (tree): OrderedMap<string, Service> => OrderedMap(tree.valueSeq().flatMap(({ children }) => children.entrySeq())),
);
export const businessServicesNotDeletedNeitherHidden = createSelector(businessAllServices, (all) =>
  all.filter(isInUse),
);
export const onlinePaymentIsEnabledForAllServices = createSelector(businessServicesNotDeletedNeitherHidden, (all) =>
  all.every(({ onlinePayment }) => onlinePayment === true),
);
export const onlinePaymentIsDisabledForAllServices = createSelector(businessServicesNotDeletedNeitherHidden, (all) =>
  all.every(({ onlinePayment }) => onlinePayment !== true),
);
export const businessHasDeletedServices = createSelector(businessAllServicesTree, (tree) =>
  tree.find(({ deletedAt, children }) => Boolean(deletedAt) || children.some((service) => Boolean(service.deletedAt))),
);

const withoutServices = (tree: Tree<Service>) => tree.map(({ children: _, ...set }) => set);
export const businessAllServiceSets = createSelector(businessAllServicesTree, withoutServices);
export const businessServiceSets = createSelector(businessServicesTree, withoutServices);

interface PlaceOfSet {
  readonly serviceSetId: string;
}

export const getServiceSetSelector =
  () =>
  (state: State, { serviceSetId }: PlaceOfSet) =>
    storedSets(state)[serviceSetId];
export const getServiceSelector =
  () =>
  (state: State, { serviceSetId, serviceId }: PlaceOfSet & { readonly serviceId: string }) =>
    storedSets(state)[serviceSetId]?.children?.[serviceId];

/** What can be booked and sold. */
export const businessOrderedServicesTree = createSelector(businessServicesTree, (tree) =>
  tree.filter(({ children }) => children.size > 0),
);

/** Without packages. */
export const simpleServicesTree = createSelector(businessOrderedServicesTree, (tree) =>
  tree.map(({ name, color, children }) => ({ name, color, children: children.filter(({ sequence }) => !sequence) })),
);

export const servicesWithSpecificBrandContent = (
  state: State,
  { brandContentId }: { brandContentId: string },
): readonly string[] =>
  businessOrderedServicesTree(state)
    .valueSeq()
    .flatMap(({ children }) => children.filter(({ brandContent }) => brandContent === brandContentId).keySeq())
    .toArray();

/** A service, or one step of a package: what a calendar can be chosen for. */
export interface Skill extends Omit<Service, 'prices'> {
  readonly serviceId: string;
  readonly prices?: Service['prices'] | null;
  readonly children?: OrderedMap<string, Skill>;
}

const pauseFormula = ({ calendars }: ServiceStep): Formula => ({
  xor: { from: (calendars ?? '').split(',').filter(Boolean), qty: 1 },
});

function stepsAsSkills(
  packageId: string,
  { sequence }: Service,
  all: OrderedMap<string, Service>,
  peopleContext: boolean,
): OrderedMap<string, Skill> {
  const steps = Object.entries(sequence ?? {}).filter(([, step]) => step);
  return OrderedMap(
    steps.flatMap(([index, step]): [string, Skill][] => {
      const { serviceId, price } = step;
      const key = `${serviceId}_${index}`;
      if (serviceId === 'PAUSE') {
        const pause = {
          name: translate('service/pause'),
          formula: pauseFormula(step),
          serviceId: `${packageId}_PAUSE_${index}`,
        };
        return peopleContext ? [] : [[key, pause]];
      }
      const service = all.get(serviceId);
      const hasPrice = price !== undefined && price !== null;
      return service ? [[key, { ...service, serviceId, prices: hasPrice ? { default: price } : null }]] : [];
    }),
  );
}

const skillsTree = (peopleContext: boolean) =>
  // The names of pauses are in the language of the interface.
  createSelector(
    businessOrderedServicesTree,
    businessAllServices,
    ({ localeReducer }: State) => localeReducer,
    (tree, all) =>
      tree.map((set) => ({
        ...set,
        children: set.children.map(
          (service, id): Skill => ({
            ...service,
            serviceId: id,
            ...(service.sequence && { children: stepsAsSkills(id, service, all, peopleContext) }),
          }),
        ),
      })),
  );

const skillsOfPeople = skillsTree(true);
const allSkills = skillsTree(false);

/** The services with the steps of their packages. People have no part in pauses. */
export const businessServicesTreeForSkills = (state: State, { peopleContext }: { peopleContext?: boolean }) =>
  peopleContext ? skillsOfPeople(state) : allSkills(state);
