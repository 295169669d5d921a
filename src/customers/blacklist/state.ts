import { Map } from 'immutable';
import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';

/** Numbers from which nobody can book online, in the form in which customers keep theirs. */
type BannedNumbers = Readonly<Record<string, true>>;

export const businessBlacklistedNumbersHaveChanged = action<{ blacklistedNumbers?: BannedNumbers | null }>(
  'BUSINESS_BLACKLISTED_PHONE_NUMBERS_HAVE_CHANGED',
);

export const blacklistedNumbers = reducer<Map<string, true>>(Map(), (slice) =>
  slice.on(businessBlacklistedNumbersHaveChanged, (_, { blacklistedNumbers }) => Map(blacklistedNumbers ?? {})),
);

export const businessBlacklistedNumbers = ({ blacklistedNumbers }: State): Map<string, true> => blacklistedNumbers;

/** A ban stands by salon and by number: both are written together. */
export const banChanges = (businessId: string, phone: string, isBanned: boolean) => ({
  [`business_blacklisted_phone_numbers/${businessId}/${phone}`]: isBanned || null,
  [`phone_number_blacklisting_businesses/${phone}/${businessId}`]: isBanned || null,
});
