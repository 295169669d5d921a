import { useSelector } from 'react-redux';
import { getLocalizedBasePath, supportedLanguage } from '../../i18n/locale';
import { useTranslate } from '../../i18n/translation';
import { currentBusinessCountryCode, currentBusinessLanguage } from './selectors';

/** The number under which salons of this country get help, in the language of the salon; nothing without such help. */
export function useCustomerCarePhone(): string | undefined {
  const language = useSelector(currentBusinessLanguage);
  const countryCode = useSelector(currentBusinessCountryCode);
  const ofBusiness = useTranslate(supportedLanguage(language));
  const isBelgian = /-BE$/.test(getLocalizedBasePath({ language, countryCode }));
  // Empty where the deployment has no support, and a mere key while the salon's language is loading
  const phone = ofBusiness(isBelgian ? 'auth/accMenu/contactTelBis' : 'auth/accMenu/contactTelDefault');
  return /\d/.test(phone) ? ofBusiness('auth/accMenu/withoutCode') + phone : undefined;
}
