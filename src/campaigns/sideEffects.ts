/*
 * Hands a newly created SMS campaign to a lambda. takeLatest cancels the saga task still running
 * for an earlier action when another one arrives, and requestCampaign repacks the payload into the
 * campaign fields, the business and meta.
 */
import { takeLatest } from 'typed-redux-saga';
import { userCreatedBusinessSMSCampaign } from '../core/business/actions';
import { attempt } from '../core/guarded';
import { callLambda } from '../data/functions';

const requestCampaign = ({ payload }: ReturnType<typeof userCreatedBusinessSMSCampaign>) => {
  const { businessId, sender, text, sendAt, userEmail, dataForRequest, meta } = payload;
  const campaign = { sender, text, sendAt, userEmail, dataForRequest };
  return callLambda('sendSMSCampaignEmail', { businessId, campaign, meta });
};

export function* smsCampaignSideEffects(): Generator {
  yield* takeLatest(userCreatedBusinessSMSCampaign, (action) => attempt(requestCampaign, action));
}
