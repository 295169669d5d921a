import { currentBusiness, currentBusinessCountryCode } from '../../core/business/selectors';
import { env } from '../../core/environment';
import type { State } from '../../core/store/state';

const paysOnline = (state: State): boolean => Boolean(currentBusiness(state)?.settings.onlinePayment);

/** Gift vouchers can be bought online once the salon is set up for online payment. */
export const sellsVouchersOnline = (state: State): boolean => env.display_gift_vouchers === true && paysOnline(state);

/** French salons are shown the way there. */
export const couldSellVouchersOnline = (state: State): boolean =>
  env.display_gift_vouchers === true && !paysOnline(state) && currentBusinessCountryCode(state) === 'FR';
