/*
 * Keeps a salon's public rating up to date, writes to authors of rejected reviews, clears keys of
 * pending reviews and gives statistics. The salon usually comes from the request through
 * `forSalon`. A pending key is the exception: its own record names the salon, and the account's
 * rights are checked against that.
 */
import { businessesOf } from '../accounts/rights';
import { defaultDatabase } from '../database/names';
import { isRecord, Refusal } from '../http/exchange';
import { authorOf, updateRating } from '../reviews/moderation';
import { rejectionMail } from '../reviews/rejectionMail';
import { reviewStatistics } from '../reviews/statistics';
import { fieldsIn, readSalon, textIn } from '../salons';
import { forAccounts, forSalon, requiredKey, requiredText } from './function';

export const reviewsFunctions = {
  /** The public page shows what the published reviews say together. */
  cacheBusinessOnAlgolia: forSalon(async (_request, businessId, _caller, { database }) => {
    await updateRating(database, readSalon(database, businessId));
    return {};
  }),

  /** Writes to the address in the salon's own file: with one from the request, anybody could be written to. */
  sendRejectedReviewEmail: forSalon(async (request, businessId, _caller, { database, outbox }) => {
    const salon = readSalon(database, businessId);
    const path = `business_rejected_reviews/${businessId}/${requiredKey(request, 'reviewId')}`;
    const review = database.read(salon.database, path);
    // A record under this path is the proof of the rejection: without one, no message can be sent
    // in the salon's name.
    if (!isRecord(review)) throw new Refusal(400, 'This review was not rejected.');
    const author = authorOf(database, salon, fieldsIn(review));
    const email = textIn(database.read(salon.database, `business_customers/${businessId}/${author}`), 'email');
    // Made before the address is looked at, so an unknown reason is refused even when the customer
    // has no address. With a known reason and no address, the request succeeds and nothing is
    // sent.
    const mail = rejectionMail(email, salon, requiredText(request, 'rejectionReason'));
    if (!mail) throw new Refusal(400, 'There is no such reason.');
    if (email) await outbox.send(mail);
    return {};
  }),

  cleanPendingReviewKey: forAccounts(async (request, { uid }, { database }) => {
    const path = `pending_reviews_keys/${requiredKey(request, 'pendingReviewKey')}`;
    const businessId = textIn(database.read(defaultDatabase, path), 'businessId');
    // The reply is the same whether or not the key was the account's to clear.
    if (businessesOf(database, uid).has(businessId)) await database.write(defaultDatabase, path, null);
    return {};
  }),

  getReviewsStats: forSalon((request, businessId, _caller, { database }) => {
    const { start, end, withRejectedReviews } = request;
    // Checked by type, not by truth, so a start of 0 is accepted.
    if (typeof start !== 'number' || typeof end !== 'number') throw new Refusal(400, '"start" or "end" is missing.');
    const asked = { start, end, withRejected: withRejectedReviews === true };
    return reviewStatistics(database, readSalon(database, businessId), asked);
  }),
};
