import { DateTime } from 'luxon';
import { analyzeSmsText } from '../../src/campaigns/message';
import { isPublicHoliday, maySendNow, sendingHours } from '../../src/campaigns/sending';
import { loadLanguage, translatorOf } from '../../src/i18n/translation';
import type { BackEnd } from '../backEnd';
import { tableFile } from '../exports/tableFile';
import { type Fields, fieldsIn, type Salon, textIn } from '../salons';
import { allCampaigns, clienteleOf, type StoredCampaign, smsServiceAnswers, todayIn } from './campaigns';
import { recipientsToday } from './recipients';
import { askedIn } from './requests';
import { usageOf } from './usage';

const numberIn = (record: Fields, field: string) => Number(record[field]) || 0;

/** On these days nothing goes out. */
export const isClosed = (day: DateTime) => sendingHours(day) === undefined || isPublicHoliday(day);

/** Whom a standing rule would meet on a Sunday or a holiday gets the message on an open day beside it. */
export function closedDaysAround(today: DateTime) {
  const count = (direction: 1 | -1): number => {
    let days = 0;
    while (isClosed(today.plus({ days: direction * (days + 1) }))) days += 1;
    return days;
  };
  return { before: count(-1), after: count(1) };
}

const localDay = (moment: DateTime) => moment.toFormat('yyyy-MM-dd');

/** A standing rule goes out at the time of day at which it began, as far as that day allows it. */
function hasTimeOfDayCome(sendAt: number, now: DateTime): boolean {
  const began = DateTime.fromMillis(sendAt, { zone: now.zone });
  const [opening, closing] = sendingHours(now) ?? [0, 24];
  const hour = Math.min(Math.max(began.hour, opening), closing - 1);
  return now >= now.startOf('day').set({ hour, minute: hour === began.hour ? began.minute : 0 });
}

/** The time has come, and today's share of a standing rule hasn't gone out. */
function isDue({ isAutomated, record, salon }: StoredCampaign): boolean {
  const now = DateTime.now().setZone(salon.timeZone);
  const sendAt = numberIn(record, 'sendAt');
  if (record['status'] !== 'scheduled' || sendAt > now.toMillis() || !maySendNow(now)) return false;
  return !isAutomated || (record['lastDay'] !== localDay(now) && hasTimeOfDayCome(sendAt, now));
}

async function stopMention({ language, countryCode }: Salon): Promise<readonly string[]> {
  if (countryCode === 'DE') return [];
  await loadLanguage(language);
  return [translatorOf(language)('smsCampaign/model/stopSMS')];
}

/** After a stop the same file is written again, so its name never depends on the moment. */
function fileName({ id, isAutomated, record, salon }: StoredCampaign): string {
  const day = isAutomated ? todayIn(salon) : DateTime.fromMillis(numberIn(record, 'sendAt'), { zone: salon.timeZone });
  return `${localDay(day)}-campaign-${id}`;
}

const underway = new Set<string>();

/** Writes one file for all recipients, and then notes everything that follows from it in one step. Answers the count. */
async function send(backEnd: BackEnd, campaign: StoredCampaign): Promise<number> {
  const { database, outbox } = backEnd;
  const { salon, path, isAutomated, record } = campaign;
  const today = todayIn(salon);
  const question = { ...(await clienteleOf(backEnd, salon)), ...askedIn(record['dataForRequest']), today };
  const people = recipientsToday(question, closedDaysAround(today));
  // Meanwhile the salon may have suspended it, or the operator has sent it.
  const current = fieldsIn(database.read(salon.database, path));
  if (['status', 'lastDay'].some((field) => current[field] !== record[field])) return 0;
  const text = textIn(record, 'text');
  if (people.length > 0) {
    await outbox.send({
      name: fileName(campaign),
      to: 'SMS <sms@brivane.example>',
      subject: `${textIn(record, 'sender')}: ${people.length}`,
      text: [text, ...(await stopMention(salon))].join('\n'),
      attachments: [
        tableFile(
          {
            name: 'recipients',
            columns: [{ title: 'phone', type: 'text' }],
            rows: people.map(({ phone }) => [phone]),
          },
          'csv',
        ),
      ],
    });
  }
  const count = people.length * analyzeSmsText(text).smsCount;
  const month = today.startOf('month').toMillis();
  const notes = isAutomated
    ? {
        // The salon may suspend it at this very moment.
        ...(record['status'] === 'toConfirm' && { status: 'scheduled' }),
        lastDay: localDay(today),
        [`smsCount/${month}`]: { '.sv': { increment: count } },
      }
    : { status: 'sent', smsCount: count };
  await database.update(salon.database, '', {
    ...Object.fromEntries(Object.entries(notes).map(([field, value]) => [`${path}/${field}`, value])),
    ...(count > 0 && usageOf(salon, isAutomated ? 'campaigns_automated' : 'campaigns', count)),
  });
  return count;
}

/** Sends a campaign now, unless that is being done already. */
export async function sendOnce(backEnd: BackEnd, campaign: StoredCampaign): Promise<number | undefined> {
  if (underway.has(campaign.path)) return undefined;
  underway.add(campaign.path);
  try {
    return await send(backEnd, campaign);
  } finally {
    underway.delete(campaign.path);
  }
}

/** Campaigns whose time has come. One that fails is tried again in the next minute. */
export async function sendDueCampaigns(backEnd: BackEnd) {
  if (!smsServiceAnswers(backEnd.database)) return;
  for (const campaign of allCampaigns(backEnd.database).filter(isDue)) {
    await sendOnce(backEnd, campaign).catch((error) =>
      console.error(`The campaign ${campaign.id} could not be sent:`, error),
    );
  }
}

export const hasGoneOutToday = ({ record, salon }: StoredCampaign): boolean =>
  record['lastDay'] === localDay(todayIn(salon));
