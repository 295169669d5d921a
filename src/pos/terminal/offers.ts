import { hideStripeTPE } from '../../core/business/countryGates';
import { businessHasAcceptedCGS, businessHasStripeTPEModuleEnabledSelector } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { selectStripeId } from '../../onlinePayment/account/state';
import { selectReaderUsedSettings } from './state';

const usesTerminal = (state: State): boolean =>
  businessHasStripeTPEModuleEnabledSelector(state) && businessHasAcceptedCGS(state) && !hideStripeTPE(state);

/** Cards can be read by one of our readers: its takings need an account to go to. */
export const offersReader = (state: State): boolean =>
  usesTerminal(state) &&
  ['stripe', 'multi'].includes(selectReaderUsedSettings(state) ?? '') &&
  selectStripeId(state) !== null;

/** Cards can be read by a terminal of which we know nothing. */
export const offersOtherTerminal = (state: State): boolean =>
  !usesTerminal(state) || ['other', 'multi'].includes(selectReaderUsedSettings(state) ?? '');
