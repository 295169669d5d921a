import type { OrderedMap } from 'immutable';
import type { DateTime } from 'luxon';
import { compareTexts } from '../../helpers/ordering';
import type { EmittedCure } from '../../vouchers/cures';
import { customerLoyaltyIsValid, type LoyaltyRules } from '../../vouchers/loyalty';
import { isPast } from '../../vouchers/validity';
import type { Cards, Customer, CustomerLoyalty } from '../records';

type Programs = OrderedMap<string, LoyaltyRules>;

export interface HeldCard {
  readonly programId: string;
  readonly program: LoyaltyRules;
  readonly card: CustomerLoyalty;
}

/** The cards that a customer has, expired ones included, in the order in which they were given. */
export const activeCards = (cards: Cards, programs: Programs): readonly HeldCard[] =>
  Object.entries(cards)
    .flatMap(([programId, card]) => {
      const program = programs.get(programId);
      return program && !program.deletedAt && !card.deletedAt ? [{ programId, program, card }] : [];
    })
    .sort(
      (one, other) =>
        (one.card.createdAt || Infinity) - (other.card.createdAt || Infinity) ||
        compareTexts(one.programId, other.programId),
    );

export const validCards = (cards: Cards, programs: Programs, today: DateTime): readonly HeldCard[] =>
  activeCards(cards, programs).filter(({ program, card }) => customerLoyaltyIsValid(program, card, today));

export interface HeldCure {
  readonly cureId: string;
  readonly cure: EmittedCure;
}

/** The packages of visits that a customer can still use, by their ids. */
export const usableCures = (cures: Customer['cures'], at: number): readonly HeldCure[] =>
  Object.entries(cures ?? {})
    .filter(([, { quantity = 0, expires, deletedAt }]) => quantity > 0 && !deletedAt && !isPast(expires, at))
    .map(([cureId, cure]) => ({ cureId, cure }))
    .sort((one, other) => compareTexts(one.cureId, other.cureId));
