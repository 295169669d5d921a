/*
 * Creates punctual and automated SMS campaigns for one salon, along with the daily SMS counts that
 * agree with them. Birthday wishes are counted first, since both the automated campaigns and the
 * daily counts draw on them. Building the punctual campaigns also notes what was sent on which
 * day, so the campaigns must be built before the counts. A salon without campaigns gets empty
 * trees.
 */
import { DateTime } from 'luxon';
import { analyzeSmsText } from '../../src/campaigns/message';
import type { AutomatedCampaign, PunctualCampaign } from '../../src/campaigns/records';
import { initialAutomatedTargets, initialPunctualTargets } from '../../src/campaigns/targets';
import { formatDate } from '../../src/helpers/dates';
import type { Client } from './clients';
import type { Dice } from './dice';
import { total } from './records';
import type { AutomatedText, PunctualText, Salon } from './salon';
import type { Day } from './time';

type Tree = Record<string, unknown>;

interface Campaigns {
  /** By path. */
  readonly nodes: Tree;
  /** How many SMS went out on each past day, by salon, and which days are complete. */
  readonly usage: Tree;
}

const SMS_PRICE = 0.08;
/**
 * French mobile numbers in international form, +336 or +337; clients with other numbers get no
 * campaign.
 */
const MOBILE = /^\+33[67]/;
const MORNING = 10 * 60;
const HOUR = 3_600_000;
const DAY = 24 * HOUR;
/**
 * The current month and the two before it.
 */
const MONTHS = 3;
/** By Luxon; a day on which campaigns may go out, unless it is a holiday. */
const TUESDAY = 2;
/** Birthdays are announced. */
const DAYS_BEFORE = 7;

/** Campaigns in every state that they can have, and the SMS of the last months. */
export function campaigns(
  salon: Salon,
  businessId: string,
  clients: readonly Client[],
  days: readonly Day[],
  now: Date,
  dice: Dice,
): Campaigns {
  if (!salon.campaigns) return { nodes: {}, usage: {} };
  const { punctual, automated } = salon.campaigns;
  const sender = String(salon.business.campaignSmsSender);
  const people = clients.filter(({ phone, record }) => MOBILE.test(phone) && !record.skipMarketingSMS);
  const today = DateTime.fromJSDate(now, { zone: salon.business.timeZone }).startOf('day');
  // SMS of sent campaigns by date, filled by punctualCampaign and read by the loop over past days.
  const sentOn = new Map<string, number>();

  function punctualCampaign({ status, text, ahead }: PunctualText): PunctualCampaign {
    const isRight = ({ weekDay, open }: Day) => weekDay === 'Tu' && open.length > 0;
    // For a negative ahead, the last open Tuesday at that distance or earlier; otherwise the first
    // at that distance or later. With -10, a Tuesday 8 days ago is passed over for the one 15 days
    // ago.
    const day =
      ahead < 0
        ? days.findLast((one) => isRight(one) && one.ahead <= ahead)
        : days.find((one) => isRight(one) && one.ahead >= ahead);
    const sendAt = day?.at(MORNING) ?? now.getTime();
    // Three days before sending, yet at least an hour ago, so that a campaign still to come was
    // not created in the future.
    const createdAt = Math.min(sendAt - 3 * DAY, now.getTime() - HOUR);
    // A long text is split into several SMS: 40 people and a text of 2 SMS make 80.
    const smsCount = people.length * analyzeSmsText(text).smsCount;
    if (status === 'sent' && day) sentOn.set(day.date, smsCount);
    return {
      createdAt,
      sendAt,
      text,
      sender,
      status,
      ...(status === 'sent' && { smsCount }),
      dataForRequest: {
        ...initialPunctualTargets(new Date(createdAt).toISOString()),
        services: null,
        quote: { hits: people.length, smsPrice: SMS_PRICE },
      },
    };
  }

  // In the middle of May this is the first of March.
  const wishesFrom = today.startOf('month').minus({ months: MONTHS - 1 });
  const wishes = birthdayWishes(people, wishesFrom, today);

  function standingRule({
    status,
    text,
    rule,
    months,
    ahead,
  }: AutomatedText): AutomatedCampaign & { lastDay?: string } {
    const isWishing = rule === 'birthday' && status === 'scheduled' && ahead < 0;
    const day = today.plus({ days: ahead });
    // Wishes run from the start of the counted months. Other rules begin on the first Tuesday from
    // the given day on: a Wednesday, 3, gives (2 - 3 + 7) % 7 = 6 days more, and a Tuesday gives
    // 0.
    const begins = isWishing ? wishesFrom : day.plus({ days: (TUESDAY - day.weekday + 7) % 7 });
    const sendAt = begins.set({ hour: MORNING / 60 }).toMillis();
    const createdAt = Math.min(sendAt - 2 * DAY, now.getTime() - HOUR);
    const targets = initialAutomatedTargets(new Date(createdAt).toISOString(), rule);
    return {
      createdAt,
      sendAt,
      text,
      sender,
      status,
      // Today's wishes have gone out.
      ...(isWishing && { smsCount: countByMonth(wishes, wishesFrom), lastDay: formatDate(today, 'isoDay') }),
      dataForRequest: {
        ...targets,
        ...(months
          ? { period: { ...targets.period, sinceNumber: months } }
          : { sendBefore: { num: DAYS_BEFORE, unit: 'days' as const } }),
        services: null,
        quote: { hits: Math.round(people.length / 12), smsPrice: SMS_PRICE },
      },
    };
  }

  const underIds = (records: readonly (PunctualCampaign | AutomatedCampaign)[]) =>
    Object.fromEntries(records.map((record) => [dice.pushId(record.createdAt ?? 0), record]));
  // Mapping the punctual campaigns fills sentOn, so this has to run before the loop below.
  const nodes = {
    [`business_sms_campaigns/${businessId}`]: underIds(punctual.map(punctualCampaign)),
    [`business_sms_campaigns_automated/${businessId}`]: underIds(automated.map(standingRule)),
  };

  const usage: Tree = {};
  const crawledDays: Tree = {};
  // Stops before today, which is not complete yet and so must not appear in crawledDays.
  for (let day = wishesFrom; day < today; day = day.plus({ days: 1 })) {
    const date = formatDate(day, 'isoDay');
    const isOpen = day.weekday !== 7 && day.weekday !== 1;
    const campaignsCount = sentOn.get(date);
    // Campaign counts are left out on days without any, while reminders and receipts are written
    // even when 0.
    usage[date] = {
      // Clients are reminded on the day before.
      reminders: day.weekday === 6 || day.weekday === 7 ? 0 : dice.between(14, 31),
      receipts: isOpen ? dice.between(0, 6) : 0,
      ...(campaignsCount && { campaigns: campaignsCount }),
      ...(wishes.get(date) && { campaigns_automated: wishes.get(date) }),
    };
    crawledDays[date] = true;
  }

  return { nodes, usage: { [businessId]: usage, crawledDays } };
}

/** By the first instant of each month, also of those without any. */
function countByMonth(counts: ReadonlyMap<string, number>, from: DateTime): Record<string, number> {
  const months = Array.from({ length: MONTHS }, (_, index) => from.plus({ months: index }));
  // Dates are matched by the text of their month: 2 wishes on one day of March and 1 on another
  // give 3 under the first of March.
  return Object.fromEntries(
    months.map((month) => [
      month.toMillis(),
      total([...counts].filter(([date]) => date.startsWith(formatDate(month, 'isoMonth'))).map(([, count]) => count)),
    ]),
  );
}

/** How many birthdays each day announced, ahead of time; those of Sundays on the day before. */
function birthdayWishes(people: readonly Client[], from: DateTime, today: DateTime): Map<string, number> {
  const birthdays = new Map<string, number>();
  for (const { record } of people) {
    const { day, month } = (record.birthday ?? {}) as { day?: number; month?: number };
    const key = `${month}-${day}`;
    // Someone without a birthday is counted under a key of undefined parts, which no real date
    // ever matches.
    birthdays.set(key, (birthdays.get(key) ?? 0) + 1);
  }
  const on = (sent: DateTime) => {
    // The year plays no part: a wish sent on 24 May looks up the key 5-31.
    const { month, day } = sent.plus({ days: DAYS_BEFORE });
    return birthdays.get(`${month}-${day}`) ?? 0;
  };
  const wishes = new Map<string, number>();
  for (let day = from; day < today; day = day.plus({ days: 1 })) {
    if (day.weekday === 7) continue;
    // Saturday also takes the wishes that Sunday would have sent, so a count of 2 for Saturday and
    // 1 for Sunday becomes 3.
    const counts = [on(day), ...(day.weekday === 6 ? [on(day.plus({ days: 1 }))] : [])];
    if (total(counts) > 0) wishes.set(formatDate(day, 'isoDay'), total(counts));
  }
  return wishes;
}
