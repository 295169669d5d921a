import { takeLatest } from 'typed-redux-saga';
import { saveBusinessFields } from '../core/business/saving';
import { currentBusiness } from '../core/business/selectors';
import { action } from '../core/store/action';
import type { State } from '../core/store/state';

const USUAL_VALIDITY = 12;

export const userChangedGiftCardValidity = action<{ months: number | null }>('USER_CHANGED_GIFT_CARD_VALIDITY');

/** For how many months a gift card that is bought online can be used. */
export const giftCardValidity = (state: State): number | undefined =>
  currentBusiness(state)?.settings.gift_cards?.validity;

/** Keeps the settings of gift cards that are bought online. */
export function* giftCardsSideEffects(): Generator {
  yield* takeLatest(userChangedGiftCardValidity, ({ payload: { months } }) =>
    saveBusinessFields({ 'settings/gift_cards/validity': Math.abs(months ?? 0) || USUAL_VALIDITY }),
  );
}
