/*
 * Reads stored campaigns of both kinds, and gathers the customers and visits from which recipients
 * are chosen. For a quote, clienteleOf loads the salon's customers and their visits,
 * countRecipients picks from them by the targets asked for, and the number comes back beside the
 * price of one SMS. Both the quote and the choice of targets take their day from todayIn, so days
 * begin at midnight where the salon is.
 */
import { DateTime } from 'luxon';
import type { Quote } from '../../src/campaigns/targets';
import type { BackEnd } from '../backEnd';
import { turn } from '../customers/digest';
import { profiles } from '../customers/profiles';
import type { Database } from '../database/database';
import { serverDatabase } from '../database/names';
import { isBranch } from '../database/values';
import { type Fields, fieldsIn, readSalon, type Salon, salonIds, textIn } from '../salons';
import { type Clientele, countRecipients, type Person, visitsByCustomer } from './recipients';
import type { Asked } from './requests';

/** Euros for one SMS, without VAT. */
const smsPrice = 0.08;

/** What the stand-in for the SMS service does until it is told otherwise. */
export const smsModes = ['ok', 'refuse'] as const;
export const smsModePath = 'sms/mode';

/**
 * Whatever is stored other than "refuse", even nothing at all, counts as a service that answers.
 */
export const smsServiceAnswers = (database: Database) => database.read(serverDatabase, smsModePath) !== 'refuse';

/**
 * The node under which a campaign lies decides its kind: the record itself is not asked.
 */
export const campaignNodes = {
  punctual: 'business_sms_campaigns',
  automated: 'business_sms_campaigns_automated',
} as const;

export interface StoredCampaign {
  readonly id: string;
  readonly salon: Salon;
  readonly isAutomated: boolean;
  /**
   * Leads to the record within salon.database, so a write needs both.
   */
  readonly path: string;
  readonly record: Fields;
}

/** Every campaign of every salon. */
export function allCampaigns(database: Database): StoredCampaign[] {
  return salonIds(database).flatMap((businessId) => {
    const salon = readSalon(database, businessId);
    return Object.entries(campaignNodes).flatMap(([kind, node]) =>
      Object.entries(fieldsIn(database.read(salon.database, `${node}/${businessId}`))).map(([id, record]) => ({
        id,
        salon,
        isAutomated: kind === 'automated',
        path: `${node}/${businessId}/${id}`,
        record: fieldsIn(record),
      })),
    );
  });
}

function personIn(id: string, customer: Fields): Person {
  const { birthday } = customer;
  // A birthday needs both numbers. A missing or unreadable one becomes NaN, which the spread below
  // drops just as it drops 0, and the person then has no birthday.
  const [day, month] = isBranch(birthday) ? [Number(birthday['day']), Number(birthday['month'])] : [];
  return {
    id,
    phone: textIn(customer, 'phone'),
    gender: textIn(customer, 'gender'),
    createdAt: Number(customer['createdAt']) || 0,
    ...(day && month && { birthday: { day, month } }),
    wantsNoMarketing: customer['skipMarketingSMS'] === true,
  };
}

export async function clienteleOf({ database, history }: BackEnd, salon: Salon): Promise<Clientele> {
  const people: Person[] = [];
  const ids = database.keys(salon.database, `business_customers/${salon.id}`);
  for await (const { id, customer } of profiles(database, salon, ids)) people.push(personIn(id, customer));
  const visits = await visitsByCustomer(await history.visits(salon.id));
  // Counting runs without a pause once this returns, so others get a turn first.
  await turn();
  return { people, visits };
}

/**
 * At 23:30 UTC on 13 March it is already 14 March for a salon in Paris.
 */
export const todayIn = ({ timeZone }: Salon) => DateTime.now().setZone(timeZone).startOf('day');

export async function quoteFor(backEnd: BackEnd, salon: Salon, asked: Asked): Promise<Quote> {
  const clientele = await clienteleOf(backEnd, salon);
  return { hits: countRecipients({ ...clientele, ...asked, today: todayIn(salon) }), smsPrice };
}
