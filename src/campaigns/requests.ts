import { hasPOS } from '../core/business/countryGates';
import { currentBusinessId } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { getAuthToken } from '../data/accounts';
import { callLambda } from '../data/functions';
import { getLocale } from '../i18n/locale';
import type { CampaignRequest } from './records';
import type { Quote, TargetsRequest } from './targets';

const sharedFields = (state: State) => ({
  businessId: currentBusinessId(state) ?? '',
  meta: { origin: 'pro-webapp', hasPOS: hasPOS(state) },
});

/** How many customers the targets hold, and what an SMS costs. */
export const fetchQuote = async (state: State, dataForRequest: TargetsRequest): Promise<Quote> =>
  callLambda('getSMSCampaignQuotation', {
    ...sharedFields(state),
    dataForRequest,
    localeLanguage: getLocale(state),
    firebaseToken: await getAuthToken(),
  });

/** Asks for a campaign. People look at it before it goes out. */
export const requestCampaign = (state: State, campaign: Omit<CampaignRequest, 'createdAt' | 'localeLanguage'>) =>
  callLambda('sendSMSCampaignEmail', {
    ...sharedFields(state),
    campaign: { ...campaign, createdAt: Date.now(), localeLanguage: getLocale(state) },
  });
