/*
 * Notes which account accepted which terms for a salon; a second consent to the same terms goes to
 * the same path.
 */
import { serverDatabase } from '../database/names';
import { forSalon, requiredKey } from './function';

export const coreFunctions = {
  consentToProTerms: forSalon(async (request, businessId, { uid }, { database }) => {
    const termsId = requiredKey(request, 'termsId');
    await database.write(serverDatabase, `terms_consents/${termsId}/${businessId}`, {
      uid,
      consentedAt: { '.sv': 'timestamp' },
    });
    return {};
  }),
};
