import { getLocalizedBasePath } from '../i18n/locale';
import { openAddress } from '../platform/links';
import { businessSlug, currentBusinessCountryCode, currentBusinessLanguage } from './business/selectors';
import { env } from './environment';
import type { State } from './store/state';

/** The address of the salon's page for customers, in the salon's language; none where there are no such pages. */
export function publicPageOfBusiness(state: State): string | undefined {
  const slug = businessSlug(state);
  if (!env.hasPublicPages || !env.hostName || !slug) return undefined;
  const language = currentBusinessLanguage(state);
  const basePath = getLocalizedBasePath({ language, countryCode: currentBusinessCountryCode(state) });
  return [env.hostName, basePath !== 'fr-FR' && basePath, encodeURIComponent(slug)].filter(Boolean).join('/');
}

/** Opens a page of the web application for professionals. Without one, the server says which page it would be. */
export const openProfessionalPage = (businessId: string | null, path: string): void =>
  openAddress(`${env.proHostName || '/pro'}?@=${businessId}&path=${path}`);
