/*
 * Mails customers about confirmed or cancelled appointments and serves calendars as iCal text.
 * Both mail functions bring their differently shaped requests into one `Visit` and leave the rest
 * to `tell`. The feed works without a signed-in caller: it compares the key in the query with the
 * one that `getCalendarFeedKey` gives to the salon's professionals, or with a former one.
 */
import { timingSafeEqual } from 'node:crypto';
import { asList } from '../../src/helpers/lists';
import type { BackEnd } from '../backEnd';
import { type Visit, visitMail } from '../calendar/mails';
import { awaited } from '../database/awaited';
import { checkKey } from '../database/paths';
import { type Answer, isRecord, Refusal } from '../http/exchange';
import { childrenOfSets, readSalon, type Salon, textIn } from '../salons';
import { type FunctionRequest, forSalon, requiredKey } from './function';

/**
 * Bounds the work and the length of a mail, as the steps come from the request.
 */
const mostServices = 50;

/** Writes to the address in the salon's own file: with one from the request, anybody could be written to. */
async function tell(
  kind: 'confirmed' | 'cancelled',
  salon: Salon,
  customerId: string,
  visit: Visit,
  { database, outbox }: BackEnd,
) {
  // `customerId` becomes a step of the path, so callers must have passed it through `checkKey`, as
  // both do.
  const email = await awaited(database, salon.database, `business_customers/${salon.id}/${customerId}/email`);
  // Without an address or a start no mail goes out, and the caller gets the same empty answer as
  // after a sent one.
  if (typeof email === 'string' && visit.start !== '') await outbox.send(visitMail(kind, email, salon, visit));
  return {};
}

/**
 * Takes a list or a keyed record, and anything else as empty. Entries that are no records are
 * dropped before the limit is applied, so they don't use it up.
 */
const recordsIn = (value: unknown) =>
  asList<unknown>(isRecord(value) || Array.isArray(value) ? value : [])
    .filter(isRecord)
    .slice(0, mostServices);

function isSame(text: string, expected: string): boolean {
  const [given, wanted] = [Buffer.from(text), Buffer.from(expected)];
  // `timingSafeEqual` throws when the lengths differ, so they are compared first, in bytes and not
  // in characters.
  return given.length === wanted.length && timingSafeEqual(given, wanted);
}

export const calendarFunctions = {
  /** Online booking, which would have to be prepared, is not a part of this server. */
  cacheBusiness: forSalon(() => ({})),

  /** Opens all calendars of the salon, so only those who work there learn it. */
  getCalendarFeedKey: forSalon((_request, businessId, _caller, { feedKeyOf }) => ({ key: feedKeyOf(businessId) })),

  sendEmailWhenProsCreateVevent: forSalon((request, businessId, _caller, backEnd) => {
    const steps = recordsIn(request['sequence']);
    const visit = {
      start: textIn(steps[0], 'eventStart'),
      services: steps.map((step) => textIn(step, 'service')).filter(Boolean),
    };
    const salon = readSalon(backEnd.database, businessId);
    return tell('confirmed', salon, requiredKey(request, 'userId'), visit, backEnd);
  }),

  cancelAppointmentFromPro: forSalon(
    (request, businessId, _caller, backEnd) => {
      // The salon is the one in `business.businessId`, which the second argument of `forSalon`
      // reads and checks for this request.
      const salon = readSalon(backEnd.database, businessId);
      const services = childrenOfSets(backEnd.database.read(salon.database, `businesses/${businessId}/services`));
      const { appointment, user } = request;
      // Of a service split into parts 1, 2 and 3, only the part with index 1 stays, so the mail
      // names the service once. Sorting matters because the first step gives the start of the
      // visit.
      const steps = recordsIn(isRecord(appointment) ? appointment['sequence'] : [])
        // Of a composite service the first part stands for all.
        .filter(({ serviceOrigin, serviceOriginIndex }) => !serviceOrigin || serviceOriginIndex === 1)
        .sort((one, other) => Number(one['sort']) - Number(other['sort']));
      // For a composite service the id of the whole is looked up, not that of its part.
      const names = steps.map((step) => textIn(step, 'serviceOrigin') || textIn(step, 'serviceId'));
      const visit = {
        start: textIn(steps[0], 'start') || textIn(appointment, 'start'),
        services: names.map((id) => textIn(services.get(id), 'name')).filter(Boolean),
      };
      return tell('cancelled', salon, checkKey(textIn(user, 'id')), visit, backEnd);
    },
    ({ business }: FunctionRequest) => checkKey(textIn(business, 'businessId')),
  ),
};

/** What programs fetch that cannot sign in: the key in the address opens it. */
export const calendarFeeds = {
  async getCalendarIcalEvents(query: URLSearchParams, { feeds, feedKeyOf, formerFeedKey }: BackEnd): Promise<Answer> {
    const [businessId = '', calendarId = ''] = ['businessId', 'calendarId'].map((name) =>
      checkKey(query.get(name) ?? ''),
    );
    const key = query.get('key') ?? '';
    // The former key still opens the feeds, so addresses that were subscribed to with it go on
    // working.
    const isOpen = [feedKeyOf(businessId), formerFeedKey].some((known) => isSame(key, known));
    // A wrong key and a calendar without text end in the same refusal, so the answer doesn't tell
    // which it was.
    const text = isOpen ? await feeds.textOf(businessId, calendarId) : undefined;
    if (text === undefined) throw new Refusal(403, 'This address opens no calendar.');
    return { headers: { 'Content-Type': 'text/calendar; charset=utf-8' }, body: text };
  },
};
