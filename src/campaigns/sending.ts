import { DateTime } from 'luxon';

/** Who may be named as the sender, and when campaigns may go out. */

const TOO_SHORT_SENDER_ERROR = 'smsCampaign/error/senderTooShort';
const TOO_LONG_SENDER_ERROR = 'smsCampaign/error/senderTooLong';
const SENDER_WITH_SPACE = 'smsCampaign/error/senderNoSpace';
const INVALID_SENDER_ERROR = 'smsCampaign/error/senderInvalid';
const MISSING_SEND_AT_ERROR = 'smsCampaign/error/sendDateMissing';
const INVALID_SEND_AT_ERROR = 'smsCampaign/error/sendDateInvalid';
const PAST_SEND_AT_ERROR = 'smsCampaign/error/sendDatePast';
const MIN_DATE = 'smsCampaign/error/dateMin';
const FORBIDDEN_SEND_AT_ERROR = 'smsCampaign/error/sendDateWrong';
const DAY_OFF = 'smsCampaign/error/dayOff';

/** Working hours that the people who look at a campaign have for it. */
const CAMPAIGN_MIM_VALIDATION_TIME = 4;

const failing = (rules: readonly (readonly [error: string, fails: boolean])[]): readonly string[] =>
  rules.filter(([, fails]) => fails).map(([error]) => error);

export const validateSender = (sender: string): readonly string[] =>
  failing([
    [TOO_SHORT_SENDER_ERROR, sender.length < 3],
    [TOO_LONG_SENDER_ERROR, sender.length > 11],
    [SENDER_WITH_SPACE, sender.includes(' ')],
    [INVALID_SENDER_ERROR, sender !== '' && !sender.includes(' ') && !/^[A-Za-z0-9]+$/.test(sender)],
  ]);

type Hours = readonly [opening: number, closing: number];

/** By Luxon's weekday, Monday being 1. */
const OFFICE_HOURS: Readonly<Record<number, Hours>> = {
  1: [9, 18],
  2: [9, 18],
  3: [9, 18],
  4: [9, 18],
  5: [9, 18],
  6: [10, 17],
};

const WEEKDAY: Hours = [8, 20];
const SATURDAY: Hours = [10, 18];

/** The hours in which campaigns go out on the day of a moment; none on Sundays. */
export const sendingHours = ({ weekday }: DateTime): Hours | undefined =>
  weekday === 7 ? undefined : weekday === 6 ? SATURDAY : WEEKDAY;

function plusWorkingHours(from: DateTime, hours: number): DateTime {
  let moment = from;
  let left = hours * 60 * 60 * 1000;
  for (;;) {
    const day = moment.startOf('day');
    const office = OFFICE_HOURS[day.weekday];
    if (office) {
      const opening = day.set({ hour: office[0] });
      const start = DateTime.max(opening, moment);
      const room = day.set({ hour: office[1] }).toMillis() - start.toMillis();
      if (room >= left) return start.plus(left);
      left -= Math.max(room, 0);
    }
    moment = day.plus({ days: 1 });
  }
}

/** The earliest moment for which a campaign can be asked, in steps of five minutes. */
export function minimumSendDate(now: DateTime = DateTime.now()): DateTime {
  const earliest = plusWorkingHours(now, CAMPAIGN_MIM_VALIDATION_TIME);
  const late = earliest.minute % 5;
  return earliest.plus({ minutes: late === 0 ? 0 : 5 - late }).startOf('minute');
}

/** Easter Sunday by Oudin's formula. */
function easter(year: number, zone: DateTime['zone']): DateTime {
  const { floor } = Math;
  const golden = year % 19;
  const century = floor(year / 100);
  const h = (century - floor(century / 4) - floor((8 * century + 13) / 25) + 19 * golden + 15) % 30;
  const i = h - floor(h / 28) * (1 - floor(h / 28) * floor(29 / (h + 1)) * floor((21 - golden) / 11));
  const weekday = (year + floor(year / 4) + i + 2 - century + floor(century / 4)) % 7;
  const full = i - weekday;
  const month = 3 + floor((full + 40) / 44);
  return DateTime.fromObject({ year, month, day: full + 28 - 31 * floor(month / 4) }, { zone });
}

const FIXED_HOLIDAYS: readonly (readonly [month: number, day: number])[] = [
  [1, 1],
  [5, 1],
  [5, 8],
  [7, 14],
  [8, 15],
  [11, 1],
  [11, 11],
  [12, 25],
];
/** Easter, Easter Monday, Ascension, Whit Sunday and Whit Monday. */
const DAYS_AFTER_EASTER = [0, 1, 39, 49, 50];

/** The French ones: they hold for every salon. */
export function publicHolidays(year: number, zone: DateTime['zone'] = DateTime.now().zone): readonly DateTime[] {
  const sunday = easter(year, zone);
  return [
    ...FIXED_HOLIDAYS.map(([month, day]) => DateTime.fromObject({ year, month, day }, { zone })),
    ...DAYS_AFTER_EASTER.map((days) => sunday.plus({ days })),
  ].sort((one, other) => one.toMillis() - other.toMillis());
}

export const isPublicHoliday = (moment: DateTime): boolean =>
  publicHolidays(moment.year, moment.zone).some((holiday) => holiday.hasSame(moment, 'day'));

const isInSendingHours = (moment: DateTime): boolean => {
  const hours = sendingHours(moment);
  return hours !== undefined && moment.hour >= hours[0] && moment.hour < hours[1];
};

/** Whether a campaign that is due may go out at this moment. */
export const maySendNow = (moment: DateTime): boolean => isInSendingHours(moment) && !isPublicHoliday(moment);

/** Whoever asks for a campaign leaves time for those who look at it. */
const isTooSoon = (sendAt: DateTime, askedAt: DateTime): boolean =>
  sendAt.hasSame(askedAt, 'day') && askedAt.hour + CAMPAIGN_MIM_VALIDATION_TIME > sendAt.hour;

export const isAllowedSendTime = (sendAt: DateTime, askedAt: DateTime = DateTime.now()): boolean =>
  isInSendingHours(sendAt) && !isTooSoon(sendAt, askedAt);

interface Moments {
  readonly now?: DateTime;
  /** When the page was opened that proposed the earliest moment; without it the time for looking has passed already. */
  readonly askedAt?: DateTime;
}

/** Why a campaign can't go out at a moment. */
export function validateSendAt(
  sendAt: DateTime | undefined,
  { now = DateTime.now(), askedAt }: Moments,
): readonly string[] {
  if (!sendAt) return [MISSING_SEND_AT_ERROR];
  return failing([
    [INVALID_SEND_AT_ERROR, !sendAt.isValid],
    [PAST_SEND_AT_ERROR, sendAt <= now],
    [MIN_DATE, askedAt !== undefined && sendAt < minimumSendDate(askedAt)],
    [FORBIDDEN_SEND_AT_ERROR, askedAt ? !isAllowedSendTime(sendAt, askedAt) : !isInSendingHours(sendAt)],
    [DAY_OFF, isPublicHoliday(sendAt)],
  ]);
}
