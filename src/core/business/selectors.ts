import { createSelector } from '@reduxjs/toolkit';
import { OrderedMap } from 'immutable';
import { countriesByCode, France } from '../../helpers/countries';
import { FALLBACK_TIME_ZONE, formatDate, parseDate } from '../../helpers/dates';
import { asList } from '../../helpers/lists';
import { COLORS_BY_NAME, colorIsLegacy } from '../../helpers/palette';
import { getVATRate } from '../../helpers/vatRates';
import { translate } from '../../i18n/translation';
import { env } from '../environment';
import type { ModuleTab } from '../globalUI/records';
import { currentBusinessId } from '../globalUI/state';
import type { State } from '../store/state';
import type { Business, Calendar, OpeningHoursException, Service, Tree } from './records';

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
/** Of what is sold without a rate of its own. */
export const salonVatRate = (state: State): number =>
  getVATRate({ businessVatRate: businessVatRate(state), countryCode: currentBusinessCountryCode(state) });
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

/** A register that comes or goes takes the place of its promotion, or leaves the agenda. */
export function currentModuleTab(state: State): ModuleTab {
  const { tab } = state.globalUI;
  const hasRegister = Boolean(currentBusiness(state)?.modules?.pos);
  if (tab === 'POS') return hasRegister ? 'POS' : 'CALENDAR';
  return tab === 'POS_UPSELL' && hasRegister ? 'POS' : tab;
}

const exceptionName = ({ from, to }: OpeningHoursException): string => {
  const day = (text: string) => formatDate(parseDate(text, 'isoDay'), 'l');
  return to && to !== from
    ? translate('openingHours/exception/fromTo', { from: day(from), to: day(to) })
    : translate('openingHours/exception/on', { day: day(from) });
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

const servicesOf = (state: State) => currentBusiness(state)?.services;
const calendarsOf = (state: State) => currentBusiness(state)?.calendars;

export const currentBusinessHasSomeLegacyColor = createSelector(
  servicesOf,
  calendarsOf,
  (services: Tree<Service> = OrderedMap(), calendars: Tree<Calendar> = OrderedMap()) =>
    [services, calendars].some((tree: Tree<Service | Calendar>) =>
      tree.some(({ children }) => children.some(({ color }) => colorIsLegacy(color))),
    ),
);
