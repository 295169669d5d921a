import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';

export const stripeAccountHasChanged = action<{ accountId: string | null }>('STRIPE_ACCOUNT_HAS_CHANGED');

/** The salon's account with the payment platform: null until it has one. */
export const stripeId = reducer<string | null>(null, (slice) =>
  slice.on(stripeAccountHasChanged, (_, { accountId }) => accountId || null),
);

export const selectStripeId = (state: State): string | null => state.stripeId;
