import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { CustomerOfBusiness } from '../records';
import { type Kitty, withChange } from './balance';

export const userRequestedNacrelleLoyalty = action<CustomerOfBusiness>('USER_REQUESTED_NACRELLE_LOYALTY');
export const nacrelleLoyaltyHasLoaded = action<{ customerId: string; loyalty: Partial<Kitty> | null }>(
  'NACRELLE_LOYALTY_HAS_LOADED',
);
export const nacrelleLoyaltyIsMissing = action<{ customerId: string }>('NACRELLE_LOYALTY_IS_MISSING');
/** `points` and `gains` are what comes to the balance or, below 0, what goes. */
export const userUpdatedNacrelleLoyalty = action<CustomerOfBusiness & Kitty>('USER_UPDATED_NACRELLE_LOYALTY');
export const userLeftNacrelleLoyalty = action('USER_LEFT_NACRELLE_LOYALTY');

/** The kitty of the customer whose form is open, as stored; null when it could not be read. */
type Kitties = Readonly<Record<string, Partial<Kitty> | null>>;

export const nacrelleLoyalty = reducer<Kitties>({}, (slice) =>
  slice
    .on(nacrelleLoyaltyHasLoaded, (_, { customerId, loyalty }) => ({ [customerId]: loyalty ?? {} }))
    .on(nacrelleLoyaltyIsMissing, (_, { customerId }) => ({ [customerId]: null }))
    .on(userUpdatedNacrelleLoyalty, (state, { customerId, points, gains }) => {
      const kitty = state[customerId];
      return kitty ? { [customerId]: withChange(kitty, { points, gains }) } : state;
    })
    .on(userLeftNacrelleLoyalty, () => ({})),
);
