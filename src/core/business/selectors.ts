import { createSelector } from '@reduxjs/toolkit';
import { Map, OrderedMap, Set } from 'immutable';
import { countriesByCode, France } from '../../helpers/countries';
import { FALLBACK_TIME_ZONE, formatDate, parseDate } from '../../helpers/dates';
import { asList } from '../../helpers/lists';
import { bySortThenName } from '../../helpers/ordering';
import { COLORS_BY_NAME, colorIsLegacy } from '../../helpers/palette';
import { translate } from '../../i18n/translation';
import { env } from '../environment';
import { currentBusinessId } from '../globalUI/state';
import type { State } from '../store/state';
import type {
  Business,
  Calendar,
  CalendarSetting,
  CalendarSettings,
  Formula,
  Keyed,
  LoadedSet,
  OpeningHoursException,
  Service,
  ServiceStep,
  Tree,
} from './records';

export const currentBusiness = (state: State): Business | undefined =>
  state.businesses.get(currentBusinessId(state) ?? '');

/** Reads one thing of the open salon; absent while none is open. */
const ofBusiness =
  <Result>(read: (business: Business) => Result) =>
  (state: State): Result | undefined => {
    const business = currentBusiness(state);
    return business && read(business);
  };

export const currentBusinessCountryCode = (state: State): string => currentBusiness(state)?.countryCode || 'FR';
export const currentBusinessLanguage = (state: State): string => currentBusiness(state)?.language || 'fr';
export const currentBusinessDefaultCountry = (state: State) =>
  countriesByCode[currentBusiness(state)?.countryCode ?? ''] ?? France;
export const businessName = ofBusiness(({ name }) => name);
export const businessRating = ofBusiness(({ rating }) => rating);
export const businessSlug = ofBusiness(({ slug }) => slug);
export const businessOpeningHours = ofBusiness(({ openingHours }) => openingHours);
export const businessTimeZone = (state: State): string => currentBusiness(state)?.timeZone || FALLBACK_TIME_ZONE;
export const currentBusinessTimezone = businessTimeZone;
export const currentBusinessTaxId = ofBusiness(({ taxId }) => taxId);
export const businessAlgoliaApiKey = ofBusiness(({ algoliaApiKey }) => algoliaApiKey);
export const businessLegalVersion = (state: State): number => asList(currentBusiness(state)?.legalVersions).length;
export const currentPosDEShardIndex = ofBusiness(({ posDEShardIndex }) => posDEShardIndex);
export const currentSMSSender = ofBusiness(({ smsSender = '' }) => smsSender);
export const currentSMSCampaignSender = ofBusiness(({ campaignSmsSender = '' }) => campaignSmsSender);
export const businessCovidMessage = ofBusiness(({ covidMessage = '' }) => covidMessage);
export const currentBusinessIsMarch2021LockdownActive = ofBusiness(({ isLockedDown }) => Boolean(isLockedDown));
export const businessHasOnlineAppointments = (state: State): boolean => (currentBusiness(state)?.bvStatus ?? 0) >= 3;
export const businessAppointmentsAreOpen = ofBusiness(({ ica }) => (typeof ica === 'boolean' ? ica : undefined));
export const businessHasClosedOnlineAppointments = (state: State): boolean =>
  businessHasOnlineAppointments(state) && !businessAppointmentsAreOpen(state);

export const getBusinessSettings = ofBusiness(({ settings }) => settings);
export const currentBusinessSettings = getBusinessSettings;
export const businessVatRate = ofBusiness(({ settings }) => settings.pos?.defaultVatRate);
export const businessCustomStats = ofBusiness(({ settings }) => settings.pos?.customStats);
export const businessRequireSeller = ofBusiness(({ settings }) => settings.pos?.requireSeller);
export const currentBusinessExportEmails = ofBusiness(({ settings }) => settings.pos?.exportEmails);
export const isHidingReceiptDeletion = (state: State): boolean =>
  currentBusiness(state)?.settings.pos?.isHidingReceiptDeletion ?? false;
export const isClickAndCollectEnabled = ofBusiness(({ settings }) => settings.clickAndCollect?.status);
export const businessClickAndCollectEnabled = (state: State) =>
  (currentBusiness(state)?.modules?.clickAndCollect && isClickAndCollectEnabled(state)) || false;
export const isClickAndShopEnabled = (state: State) =>
  env.enable_click_and_shop === true && currentBusiness(state)?.settings.clickAndShop?.status;
export const businessHasStripeTPEModuleEnabledSelector = (state: State): boolean =>
  currentBusiness(state)?.modules?.stripeTPE ?? false;
export const businessHasNacrelleLoyalty = ofBusiness(({ modules }) => modules?.nacrelleLoyalty);
export const businessHasTimeClockModuleEnabledSelector = (state: State): boolean =>
  Boolean(currentBusiness(state)?.modules?.timeClock);
export const businessHasAcceptedCGS = (state: State): boolean =>
  currentBusiness(state)?.settings.tpe?.hasAcceptedCGS ?? false;
export const businessHadStripeTPEModuleEnabledOnce = businessHasAcceptedCGS;
export const currentBusinessStripeLastConnectedReader = ofBusiness(({ settings }) => settings.tpe?.lastConnectedReader);
export const currentBusinessStripeKnownReaders = ofBusiness(({ settings }) => settings.tpe?.knownReaders);
export const businessStripeLocationId = (state: State): string | null =>
  currentBusiness(state)?.settings.tpe?.locationId ?? null;
export const businessAppOpeningHours = ofBusiness(({ settings }) => settings.appOpeningHours);
export const getSkipMailAfterVeventCreation = ofBusiness(
  ({ settings }) => settings.notification?.skipMailAfterVeventCreation,
);
export const waitingListSelector = (state: State): boolean => Boolean(currentBusiness(state)?.settings.skipWaitingList);
export const businessHasSortedAttribution = (state: State): boolean =>
  Boolean(currentBusiness(state)?.settings.hasSortedAttribution);
export const currentBusinessUnavailabilitiesColor = (state: State): string =>
  currentBusiness(state)?.settings.unavColor || COLORS_BY_NAME.noColor;

const THIRTY_DAYS_IN_MINUTES = 43_200;

export const businessDelays = createSelector(
  (state: State) => currentBusiness(state)?.settings.delays,
  (delays) => ({
    latestDelay: delays?.latest || 0,
    soonestDelay: delays?.soonest || THIRTY_DAYS_IN_MINUTES,
    latestCancellationDelay: delays?.cancellation || 0,
  }),
);

export const currentModuleTab = (state: State) =>
  state.globalUI.tab === 'POS' && !currentBusiness(state)?.modules?.pos ? 'CALENDAR' : state.globalUI.tab;

const exceptionName = ({ from, to }: OpeningHoursException): string => {
  const day = (text: string) => formatDate(parseDate(text, 'isoDay'), 'l');
  return to && to !== from
    ? translate('openingHours/exceptions/fromTo', { from: day(from), to: day(to) })
    : translate('openingHours/exceptions/on', { day: day(from) });
};

/** Newest first, each with the name under which it is listed. */
export const businessOpeningHoursExceptions = createSelector(
  (state: State) => currentBusiness(state)?.openingHoursExceptions,
  // The names are in the language of the interface.
  ({ localeReducer }: State) => localeReducer,
  (exceptions = {}) =>
    OrderedMap(Object.entries(exceptions))
      .sortBy(({ from }) => from)
      .reverse()
      .map((exception) => ({ ...exception, name: exceptionName(exception) })),
);

type Node = { readonly deletedAt?: number | null; readonly appHidden?: boolean };

const servicesOf = (state: State) => currentBusiness(state)?.services;
const calendarsOf = (state: State) => currentBusiness(state)?.calendars;

/** The tree with the children that are wanted; sets left empty are dropped. */
const pruned = <Child extends Node>(
  tree: Tree<Child> = OrderedMap(),
  isWanted: (child: Child) => boolean,
): Tree<Child> =>
  tree.map((set) => ({ ...set, children: set.children.filter(isWanted) })).filter(({ children }) => children.size > 0);

type ServiceOfSet = Service & { readonly setId: string };

export const businessOrderedAllServices = createSelector(
  servicesOf,
  (tree: Tree<Service> = OrderedMap()): OrderedMap<string, ServiceOfSet> =>
    OrderedMap(
      tree
        .entrySeq()
        .flatMap(([setId, { children }]) =>
          children.entrySeq().map(([id, service]): [string, ServiceOfSet] => [id, { ...service, setId }]),
        ),
    ),
);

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

export const businessOrderedAllServicesTree = createSelector(servicesOf, (tree) =>
  pruned(tree, ({ appHidden }) => !appHidden),
);

export const businessOrderedCompletelyAllServicesTree = createSelector(
  servicesOf,
  (tree: Tree<Service> = OrderedMap()) => tree,
);

export const businessOrderedServicesTreeWithFixedPrice = createSelector(servicesOf, (tree) =>
  pruned(
    tree,
    ({ deletedAt, appHidden, prices }) =>
      !deletedAt && !appHidden && !prices?.min && !prices?.max && !prices?.onQuotation,
  ),
);

export function skillsOfFormula(formula: Formula | null | undefined): Set<string> {
  if (!formula) return Set();
  if (typeof formula === 'string') return Set([formula]);
  return Set.union(asList('and' in formula ? formula.and : formula.xor.from).map(skillsOfFormula));
}

/** Steps by their place. The list has holes where steps were removed. */
const stepsOf = ({ sequence }: Service): [string, ServiceStep][] =>
  Object.entries(sequence ?? {}).filter(([, step]) => step);

const pauseCalendars = ({ calendars }: ServiceStep): Set<string> => Set((calendars ?? '').split(',').filter(Boolean));

interface Skills {
  /** What a service needs, by its id. */
  readonly services: Map<string, Set<string>>;
  /** The calendars that a pause keeps busy, by service and step. */
  readonly pauses: Map<string, Map<string, Set<string>>>;
}

export const skillsByService = createSelector(businessOrderedAllServicesIncludingHidden, (services): Skills => {
  const skillsOfStep = (step: ServiceStep) =>
    step.serviceId === 'PAUSE' ? pauseCalendars(step) : skillsOfFormula(services.get(step.serviceId)?.formula);
  return {
    services: Map(
      services.map((service) =>
        service.sequence
          ? Set.union(stepsOf(service).map(([, step]) => skillsOfStep(step)))
          : skillsOfFormula(service.formula),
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

export const currentBusinessHasSomeLegacyColor = createSelector(
  servicesOf,
  calendarsOf,
  (services: Tree<Service> = OrderedMap(), calendars: Tree<Calendar> = OrderedMap()) =>
    [services, calendars].some((tree: Tree<Service | Calendar>) =>
      tree.some(({ children }) => children.some(({ color }) => colorIsLegacy(color))),
    ),
);

/** What an appointment on the agenda can show, in its first order. */
const CALENDAR_SETTINGS = ['color', 'hours', 'customerName', 'services', 'titleOrNote', 'linkedAgenda'] as const;

const calendarSettingKey = (name: (typeof CALENDAR_SETTINGS)[number]): string =>
  name === 'color' ? 'useColoredCalendar' : `show${name.charAt(0).toUpperCase()}${name.slice(1)}Calendar`;

export const useColoredCalendar = (state: State): boolean =>
  currentBusiness(state)?.settings.useColoredCalendar ?? false;

const NO_SETTINGS: CalendarSettings = {};

export const getCalendarSettings = (state: State): CalendarSettings =>
  currentBusiness(state)?.settings.calendar ?? NO_SETTINGS;

/** Whether and where one thing is shown: the first is the colour, which has a setting of its own. */
const calendarSetting = (
  settings: CalendarSettings,
  isColored: boolean,
  key: string,
  index: number,
): CalendarSetting => ({
  enabled: index === 0 ? isColored : (settings[key]?.enabled ?? true),
  order: settings[key]?.order ?? index,
});

export const useCalendarSettings = ({ key, index }: { key: string; index: number }) =>
  createSelector(getCalendarSettings, useColoredCalendar, (settings, isColored) =>
    calendarSetting(settings, isColored, key, index),
  );

export const getSettingsCalendar = createSelector(getCalendarSettings, useColoredCalendar, (settings, isColored) =>
  OrderedMap(
    CALENDAR_SETTINGS.map((name, index): [string, CalendarSetting] => {
      const key = calendarSettingKey(name);
      return [key, calendarSetting(settings, isColored, key, index)];
    }),
  ),
);

export const getSettingsDataList = createSelector(
  getSettingsCalendar,
  (settings): CalendarSettings => settings.toObject(),
);

export const getPendingCalendarSettings = ofBusiness(({ pendingCalendarSettings }) => pendingCalendarSettings);
