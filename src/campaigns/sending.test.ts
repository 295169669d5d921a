import { DateTime } from 'luxon';
import { describe, expect, it } from 'vitest';
import { minimumSendDate, publicHolidays, validateSendAt, validateSender } from './sending';

const at = (text: string) => DateTime.fromSQL(text, { zone: 'Europe/Paris' });
const names = (errors: readonly string[]) => errors.map((error) => error.replace('smsCampaign/error/', ''));

it.each<[sender: string, errors: string[]]>([
  ['', ['senderTooShort']],
  ['Salon Lyon', ['senderNoSpace']],
  ['Salon Solvène', ['senderTooLong', 'senderNoSpace']],
  ['é', ['senderTooShort', 'senderInvalid']],
  ['Solv-ene', ['senderInvalid']],
  ['Solvene2026', []],
])('the sender "%s" has the faults %s', (sender, errors) => {
  expect(names(validateSender(sender))).toEqual(errors);
});

// 5 January 2026 is a Monday.
it.each([
  ['2026-01-05 14:30', '2026-01-06 09:30'],
  ['2026-01-05 14:32:17', '2026-01-06 09:35'],
  ['2026-01-05 17:00', '2026-01-06 12:00'],
  ['2026-01-09 20:00', '2026-01-10 14:00'],
  ['2026-01-10 16:00', '2026-01-12 12:00'],
])('asked at %s, a campaign can go out from %s on', (now, earliest) => {
  expect(minimumSendDate(at(now)).toSQL()).toBe(at(earliest).toSQL());
});

describe('the date of a campaign', () => {
  const askedAt = at('2026-01-05 09:00');
  it.each<[sendAt: string, errors: string[]]>([
    ['2026-01-05 13:00', []],
    ['2026-01-05 12:00', ['dateMin', 'sendDateWrong']],
    ['2026-01-04 12:00', ['sendDatePast', 'dateMin', 'sendDateWrong']],
    ['2026-01-06 19:55', []],
    ['2026-01-06 20:00', ['sendDateWrong']],
    ['2026-01-10 17:55', []],
    ['2026-01-10 18:00', ['sendDateWrong']],
    ['2026-04-05 12:00', ['sendDateWrong', 'dayOff']],
    ['2026-04-06 12:00', ['dayOff']],
    ['2026-12-25 12:00', ['dayOff']],
  ])('%s has the faults %s', (sendAt, errors) => {
    expect(names(validateSendAt(at(sendAt), { now: askedAt, askedAt }))).toEqual(errors);
  });

  it('may be the proposed one as long as it lies ahead', () => {
    const sendAt = minimumSendDate(askedAt);
    expect(validateSendAt(sendAt, { askedAt, now: at('2026-01-05 12:55') })).toEqual([]);
    expect(names(validateSendAt(sendAt, { askedAt, now: at('2026-01-05 13:00') }))).toEqual(['sendDatePast']);
    expect(names(validateSendAt(undefined, { askedAt }))).toEqual(['sendDateMissing']);
  });

  it('is no French holiday', () => {
    const days = (year: number) => publicHolidays(year).map((day) => day.toFormat('MM-dd'));
    expect(days(2024)).toHaveLength(13);
    expect(days(2024)).toEqual(expect.arrayContaining(['03-31', '05-09', '05-20']));
    expect(days(2025)).toEqual(expect.arrayContaining(['04-20', '04-21', '05-29']));
  });
});
