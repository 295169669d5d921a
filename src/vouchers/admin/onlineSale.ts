import { currentBusiness } from '../../core/business/selectors';
import { env } from '../../core/environment';
import type { State } from '../../core/store/state';

/** Gift vouchers can be bought online once the salon has an account for online payment. */
export const sellsVouchersOnline = (state: State): boolean =>
  env.display_gift_vouchers === true && Boolean(currentBusiness(state)?.settings.onlinePayment);
