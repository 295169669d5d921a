/*
 * Checks moderation, statistics, rejection mails, the clearing of keys and the reminders of
 * instalments on one salon, `lyon`. Before each test the tree is built anew in a temporary folder
 * and the date is held at noon on 20 March 2026 in Paris, since deadlines, periods and the
 * notification's id depend on it. Functions are run through `call` as the user `lena`, whom the
 * tree lists for this salon. Mails end up as files in the outbox folder, where the test reads
 * them.
 */
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DateTime } from 'luxon';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { BackEnd } from '../backEnd';
import { openHistory } from '../customers/history';
import { openDatabase } from '../database/database';
import type { Tree } from '../database/tree';
import { reviewsFunctions } from '../functions/reviews';
import { remindOfInstalments } from '../notifications/notifications';
import { openOutbox } from '../outbox';
import { moderateReviews } from './moderation';

const zone = 'Europe/Paris';
let folder: string;
let database: Tree;
let backEnd: BackEnd;

const read = (path: string) => database.read('brivane', path);
const lena = () => ({ uid: 'lena', email: 'lena@example.org', authTime: 0, expiresAt: 0 });
const call = (name: keyof typeof reviewsFunctions, request: object) =>
  reviewsFunctions[name].run({ businessId: 'lyon', ...request }, lena, backEnd);

/**
 * `calendars` holds ids joined by commas. Only the welcome is rated, so the other three criteria
 * stay empty in the statistics.
 */
const review = (ratedAt: string, stars: number, calendars: string, serviceId = 'cut') => ({
  author: { userId: 'anna' },
  ratedAt,
  reviewRating: stars,
  ratingDetails: { welcomeRating: stars },
  appointmentInfo: { sequence: { step: { calendars, serviceId } } },
});

beforeEach(async () => {
  // Only `Date` is replaced. Timers stay real, so that work which waits for them still goes on.
  vi.useFakeTimers({ toFake: ['Date'], now: DateTime.fromSQL('2026-03-20 12:00', { zone }).toMillis() });
  vi.spyOn(console, 'log').mockReturnValue();
  folder = mkdtempSync(join(tmpdir(), 'brivane-reviews-'));
  database = await openDatabase(join(folder, 'tree'));
  const own = { database, history: openHistory(database), outbox: openOutbox(join(folder, 'outbox')) };
  // Only these three parts of the back end exist here; a function that needs another one finds
  // `undefined`.
  backEnd = Object.assign(Object.create(null), own);
  const staff = { system: 'people', children: { lea: { name: 'Léa' }, max: { name: 'Max' } } };
  // The times lie close to the limits: `late` is a minute older than seven days and `fresh` a
  // minute younger, while `before` falls one minute ahead of March. The cabin is a resource and
  // not a person.
  await database.update('brivane', '', {
    'pros_acls/lena/businesses/lyon': true,
    'businesses/lyon': {
      ...{ name: 'Maison', timeZone: zone, countryCode: 'FR' },
      calendars: { staff, cabins: { system: 'resources', children: { cabin: { name: 'Cabine' } } } },
    },
    'business_customers/lyon/anna': { name: 'Anna', email: 'anna@example.org' },
    'business_pending_reviews/lyon': {
      late: { ...review('2026-03-13 11:59:00', 5, 'lea,cabin'), wasApproved: false },
      fresh: { ...review('2026-03-13 12:01:00', 1, 'max'), wasApproved: false },
    },
    'business_reviews/lyon': {
      one: review('2026-03-01 10:00:00', 3, 'lea'),
      two: review('2026-03-31 23:00:00', 4, 'max,lea', 'colour'),
      before: review('2026-02-28 23:59:00', 1, 'lea'),
    },
    'business_rejected_reviews/lyon': {
      overruled: { ...review('2026-03-02 10:00:00', 2, 'lea'), isBeingDeleted: true },
      spam: review('2026-03-03 10:00:00', 1, 'lea'),
    },
    'user_vevents/anna/late': { businessId: 'lyon', key: 'k1' },
    pending_reviews_keys: { k1: { businessId: 'lyon' }, k2: { businessId: 'lyon' }, k3: { businessId: 'gent' } },
  });
});
afterEach(async () => {
  vi.useRealTimers();
  await database.close();
  rmSync(folder, { recursive: true });
});

it('publishes what nobody has looked at for a week, and removes rejections that were taken back', async () => {
  await moderateReviews(backEnd);
  expect(database.keys('brivane', 'business_pending_reviews/lyon')).toEqual(['fresh']);
  expect(database.keys('brivane', 'business_rejected_reviews/lyon')).toEqual(['spam']);
  expect(read('business_reviews/lyon/late/wasApproved')).toBe(true);
  // The copy had no review before, so nothing but the approval may have been written there.
  expect(read('user_vevents/anna/late/review')).toEqual({ wasApproved: true });
  expect(read('pending_reviews_keys/k1')).toBe(null);
  // The stars 3, 4 and 1 were published already and `late` adds 5: 13 / 4 = 3.25, rounded to 3.3.
  // `fresh` is still pending and doesn't count.
  expect(read('businesses/lyon/rating')).toMatchObject({ ratingsCount: 4, globalRating: 3.3 });
});

it('counts the reviews of a period by the people of the visit and by service', () => {
  const [start, end] = ['2026-03-01 00:00', '2026-03-31 23:59'].map((at) => DateTime.fromSQL(at, { zone }).toMillis());
  // Stands for hygiene, ambiance and benefit, which come before the welcome at the end of a row.
  const rest = [null, null, null];
  // `before` is outside the period. The visit stored with `max,lea` has to appear as `lea,max`,
  // whatever order its calendars were written in.
  expect(call('getReviewsStats', { start, end })).toEqual({
    byCalendar: [
      ['lea', 1, 3, 3, 3, ...rest, 3],
      ['lea,max', 1, 4, 4, 4, ...rest, 4],
    ],
    byService: [
      ['cut', 1, 3, 3, 3, ...rest, 3],
      ['colour', 1, 4, 4, 4, ...rest, 4],
    ],
  });
  // With the rejected ones, `lea` has `one`, `overruled` and `spam`, and three reviews put her row
  // first.
  expect(call('getReviewsStats', { start, end, withRejectedReviews: true })).toHaveProperty('byCalendar.0.1', 3);
});

it('tells the customer of a rejection at the address in the file, and clears the keys of its salon only', async () => {
  // This address must not be used: the mail has to go to the one in the customer's file.
  const userInfo = { email: 'mallory@example.org' };
  await call('sendRejectedReviewEmail', { reviewId: 'spam', rejectionReason: 'spam', userInfo });
  const [name = ''] = readdirSync(join(folder, 'outbox'));
  const mail = readFileSync(join(folder, 'outbox', name), 'utf8');
  expect(mail).toContain('To: anna@example.org');
  expect(mail).toContain('sans rapport avec la visite');
  // `one` is published and not rejected, so there is nothing to tell the customer.
  await expect(call('sendRejectedReviewEmail', { reviewId: 'one', rejectionReason: 'spam' })).rejects.toThrow();

  // `k3` belongs to `gent`. The call for it ends without an error, yet the key has to stay; `k1`
  // stays because nobody asks for it.
  for (const pendingReviewKey of ['k2', 'k3']) await call('cleanPendingReviewKey', { pendingReviewKey });
  expect(database.keys('brivane', 'pending_reviews_keys')).toEqual(['k1', 'k3']);
});

it('reminds once a day of instalments, however many tablets ask, and keeps who has read it', async () => {
  const ask = (deferredPayments: string) =>
    remindOfInstalments(
      { businessId: 'lyon', requestId: 'r', record: { createdAt: Date.now(), payload: { deferredPayments } } },
      backEnd,
    );
  // The id contains the day, so further requests of that day meet the same notification.
  const path = 'business_notifications/lyon/instalments-2026-03-20';
  await ask('p1');
  await database.write('brivane', `${path}/readBy/lena`, true);
  await ask('p1');
  // The changed list must replace the payload without losing the mark that `lena` has read it,
  // which was set after the first request.
  await ask('p1,p2');
  expect(database.keys('brivane', 'business_notifications/lyon')).toHaveLength(1);
  expect(read(path)).toMatchObject({ payload: { deferredPayments: 'p1,p2' }, readBy: { lena: true } });
});
