/*
 * Builds the journal entries for given-away articles and for cancellations, both through
 * technicalEventValues and under the current user. A line counts as given away when its price is 0
 * but its price before discount is not, such as 25 reduced to 0. Several such lines still make one
 * entry.
 */
import { currentUserId } from '../../../auth/state';
import { technicalEventValues } from '../../periods/technicalEvents';
import type { CancellationAtHand, Consequence, SaleAtHand } from './sale';
import type { Values } from './values';

/** The journal tells of articles that were given away. */
export const offeredLineNoted = ({ businessId, state, origin, newId, lines }: SaleAtHand): Consequence => ({
  values: lines.some(({ price, priceBeforeDiscount }) => !price && priceBeforeDiscount)
    ? technicalEventValues({ businessId, userId: currentUserId(state), origin }, newId(), {
        code: 328,
        description: 'Passage d’article en « offert »',
      })
    : {},
});

/**
 * The period and receipt in the payload are those of the cancelled sale.
 */
export const cancellationNoted = (cancellation: CancellationAtHand): Values => {
  const { businessId, state, origin, newId, periodId, receiptId, request } = cancellation;
  return technicalEventValues({ businessId, userId: currentUserId(state), origin }, newId(), {
    code: 190,
    description: 'Annulation comptable de ticket',
    payload: { periodId, receiptId, motive: request.cancellationMotive },
  });
};
