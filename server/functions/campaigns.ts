import { isAutomated } from '../../src/campaigns/targets';
import { deepEqual } from '../../src/helpers/deepEqual';
import { campaignNodes, quoteFor, smsServiceAnswers } from '../campaigns/campaigns';
import { askOperator } from '../campaigns/operator';
import { type Asked, askedIn, messageIn } from '../campaigns/requests';
import { isRecord } from '../http/exchange';
import { type Fields, fieldsIn, readSalon } from '../salons';
import { forSalon } from './function';

/** Without the service that sends them, nobody knows what messages cost. */
const withSmsService = (run: Parameters<typeof forSalon>[0]) =>
  forSalon((request, businessId, caller, backEnd) =>
    smsServiceAnswers(backEnd.database)
      ? run(request, businessId, caller, backEnd)
      : { errorMessage: 'The SMS service does not answer.' },
  );

/** A refused campaign can be asked for again, and a suspended rule gets a new one beside it. */
const TAKEN = ['toConfirm', 'scheduled', 'sent'];

const isTaken = (campaigns: Fields, { asked, ...message }: ReturnType<typeof messageIn> & { asked: Asked }) =>
  Object.values(campaigns)
    .map(fieldsIn)
    .some(
      ({ status, text, sender, sendAt, dataForRequest }) =>
        TAKEN.includes(String(status)) &&
        deepEqual({ text, sender, sendAt }, message) &&
        deepEqual(askedIn(dataForRequest), asked),
    );

export const campaignsFunctions = {
  getSMSCampaignQuotation: withSmsService((request, businessId, _caller, backEnd) =>
    quoteFor(backEnd, readSalon(backEnd.database, businessId), askedIn(request['dataForRequest'])),
  ),

  /** Takes a campaign over. It goes out when the operator has accepted it and its time has come. */
  sendSMSCampaignEmail: withSmsService(async (request, businessId, caller, backEnd) => {
    const { database } = backEnd;
    const salon = readSalon(database, businessId);
    const campaign = isRecord(request['campaign']) ? request['campaign'] : {};
    const asked = askedIn(campaign['dataForRequest']);
    const message = messageIn(campaign, salon);
    const quote = await quoteFor(backEnd, salon, asked);
    const node = campaignNodes[isAutomated(asked.targets) ? 'automated' : 'punctual'];
    // Its answer was lost, and the salon has asked again.
    if (isTaken(fieldsIn(database.read(salon.database, `${node}/${businessId}`)), { ...message, asked })) return {};
    const id = await database.push(salon.database, `${node}/${businessId}`, {
      ...message,
      createdAt: { '.sv': 'timestamp' },
      dataForRequest: { ...asked.targets, services: asked.services, quote },
      status: 'toConfirm',
    });
    await askOperator(backEnd, { id, salon: salon.name, from: caller.email, hits: quote.hits, ...message });
    return {};
  }),
};
