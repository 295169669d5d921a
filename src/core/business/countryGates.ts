import { createSelector } from '@reduxjs/toolkit';
import { DEFAULT_LOCALE } from '../../i18n/locale';
import type { State } from '../store/state';
import { currentBusiness, currentBusinessCountryCode, currentBusinessLanguage } from './selectors';

const inCountries =
  (...countries: readonly string[]) =>
  (state: State): boolean =>
    countries.includes(currentBusinessCountryCode(state));

const inLanguages =
  (...languages: readonly string[]) =>
  (state: State): boolean =>
    languages.includes(currentBusinessLanguage(state));

export const isGerman = inCountries('DE');
export const hidePOSTab = inCountries();
export const hideOnlinePayment = inCountries();
export const hideLoyalty = inCountries();
export const hideGiftVoucher = inCountries();
export const hideTips = inCountries();
export const hideCure = inCountries();
export const hideDeferredPayment = inCountries();
export const hideClickAndCollect = inCountries();
export const hidePaymentMethod = inCountries();
export const hideOnlineGiftVouchers = inCountries();
export const hideStocksExport = inCountries();
export const hideStripeTPE = inCountries();
export const hideNF525 = inCountries('DE', 'BE');
export const hideUserPaysFees = inCountries('DE', 'BE');
export const showMarketingSMS = inCountries('DE');
export const hidePolicies = inCountries('FR', 'BE');
export const displayOpenPOS = (state: State): boolean => currentBusinessCountryCode(state) !== 'DE';
export const hideBrandContent = inLanguages('nl');
export const hideWhiteLabel = inLanguages('nl');
export const hideTimeClock = inLanguages();

const LOCALE_BY_LANGUAGE: Readonly<Record<string, string>> = { fr: 'fr_FR', de: 'de_DE', nl: 'nl_NL' };

export const localeInferredFromLanguage = createSelector(
  currentBusinessLanguage,
  (language): string => LOCALE_BY_LANGUAGE[language] ?? DEFAULT_LOCALE,
);

/** The salon has the register, and its country may use it. */
export const hasPOS = (state: State): boolean => Boolean(currentBusiness(state)?.modules?.pos) && !hidePOSTab(state);

/** The salon scans bar codes with the tablet's camera. */
export const useCameraReader = (state: State): boolean => Boolean(currentBusiness(state)?.modules?.cameraBarcode);
