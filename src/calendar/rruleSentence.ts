/*
 * Builds one translated sentence out of a repeat rule: a base phrase for frequency and interval,
 * then days or months, then a count or an end date. Each piece becomes a string in a list for its
 * frequency. The final step drops empty pieces, joins the rest with spaces and pulls commas back
 * to the word before them. Rules with list values get their days and months named, while a
 * position such as "last Friday" is recognised in either form.
 */
import type { DateTime } from 'luxon';
import { formatDate, parseDate } from '../helpers/dates';
import type { Translate } from '../i18n/translation';
import { type StoredRule, valuesOf, WEEK_DAYS, type WeekDay } from './recurrence';
import type { FormRule } from './requests';

/** A rule being edited, or as it is stored. */
type Worded = Omit<FormRule, 'until' | 'freq'> &
  Pick<StoredRule, 'freq'> & { readonly until?: DateTime | string | null };

export const BY_DAY_WEEK_DAYS: readonly WeekDay[] = WEEK_DAYS.slice(0, 5);
export const BY_DAY_WEEK_END_DAYS: readonly WeekDay[] = WEEK_DAYS.slice(5);

const WEEK_DAY_NAMES = ['MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY', 'SATURDAY', 'SUNDAY'] as const;
const MONTHS = ['jan', 'feb', 'mar', 'april', 'may', 'june', 'july', 'aug', 'sept', 'oct', 'nov', 'dec'] as const;

const POSITIONS = [
  ['FIRST', 1],
  ['SECOND', 2],
  ['THIRD', 3],
  ['FOURTH', 4],
  ['FIFTH', 5],
  ['LAST', -1],
] as const;

/**
 * A rule matches an entry only if its joined codes are equal, so the order of the days counts: the
 * five working days must come in WEEK_DAYS order to read as WEEK_DAY.
 */
const DAY_SETS: readonly (readonly [string, readonly WeekDay[]])[] = [
  ['DAY', WEEK_DAYS],
  ...WEEK_DAYS.map((day, index) => [WEEK_DAY_NAMES[index] ?? '', [day]] as const),
  ['WEEK_DAY', BY_DAY_WEEK_DAYS],
  ['WEEK_END_DAY', BY_DAY_WEEK_END_DAYS],
];

const SENTENCES = { DAILY: 'daily', WEEKLY: 'weekly', MONTHLY: 'monthly', YEARLY: 'yearly' } as const;

/** Says in words how something repeats. */
export function rruleSentence(rule: Worded, translate: Translate): string {
  const { freq = 'WEEKLY', count, until } = rule;
  const interval = Number(rule.interval || 1);
  const text = (key: string, args?: Record<string, unknown>) => translate(`rruleForm/${key}`, args);
  // Three names give "a, b and c". A single name leaves the first half empty, and the filter keeps
  // a stray "and" away.
  const listOf = (names: readonly string[]): string =>
    [names.slice(0, -1).join(', '), names.at(-1)].filter(Boolean).join(` ${translate('rruleForm/misc/and')} `);
  // Only lists count here: that is how forms hold days and months.
  const chosen = (listed: Worded['byDay'] | Worded['byMonth']) => (Array.isArray(listed) ? valuesOf(listed) : []);

  // A missing position becomes NaN and null becomes 0. Neither is in the table, so no position is
  // worded.
  const position = POSITIONS.find(([, value]) => value === Number(rule.bySetPos));
  const days = DAY_SETS.find(([, codes]) => codes.join() === valuesOf(rule.byDay).join());
  const onPosition = position && days && [text(`bySetPos/${position[0]}`), text(`byDay/${days[0]}`)];
  const monthDays = chosen(rule.byMonthDay).map((day) =>
    translate(['1', '2', '3'].includes(day) ? `cardinal/${day}` : 'cardinal/other', { x: day }),
  );
  const months = chosen(rule.byMonth).map((month) => text(`byMonth/${MONTHS[Number(month) - 1]}`));
  // Walking WEEK_DAYS puts the names in week order, whatever order they were chosen in.
  const weekDays = WEEK_DAYS.flatMap((day, index) =>
    chosen(rule.byDay).includes(day) ? text(`byDay/${WEEK_DAY_NAMES[index]}`) : [],
  );
  // An interval of 1 is left out of the wording, but count still carries the 1.
  const sentence = text(`sentences/${SENTENCES[freq]}`, {
    interval: interval === 1 ? undefined : interval,
    count: interval,
  });

  const everyWeek = interval === 1 ? [text('labels/byMonthDay')] : [sentence, ','];

  const parts: Readonly<Record<typeof freq, readonly (string | false | undefined)[]>> = {
    DAILY: [sentence],
    WEEKLY: weekDays.length === 0 ? [sentence] : [...everyWeek, listOf(weekDays)],
    MONTHLY: [
      sentence,
      ...(onPosition
        ? [text('untilDate'), ...onPosition, text('ofTheMonth')]
        : monthDays.length > 0
          ? [text(monthDays.length === 1 ? 'untilDate' : 'untilDates'), listOf(monthDays), text('byMonthDay')]
          : []),
    ],
    YEARLY: [
      sentence,
      ...(months.length > 0 ? [',', translate('rruleForm/misc/in'), listOf(months)] : []),
      ...(onPosition ? [text('untilDate'), ...onPosition] : []),
    ],
  };
  const end = typeof until === 'string' ? parseDate(until.slice(0, 10), 'isoDay') : until;
  // A lone ',' is a piece of its own, so joining yields "x , y", which the last replacement turns
  // into "x, y".
  return `${[
    ...parts[freq],
    ...(count ? [',', String(count), text('labels/untilAfterXOccurrencesUnit')] : []),
    ...(end ? [text('until'), formatDate(end, 'LL')] : []),
  ]
    .filter(Boolean)
    .join(' ')}.`.replaceAll(/\s,/g, ',');
}
