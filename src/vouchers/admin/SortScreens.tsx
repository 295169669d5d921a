import { useDispatch, useSelector } from 'react-redux';
import type { sortsDefinitions } from '../../catalogue/definitions';
import { SortForm } from '../../components/forms/SortForm';
import { userSortedCures, userSortedDiscounts, userSortedGiftVouchers, userSortedLoyaltyPrograms } from '../actions';
import { businessAllCures } from '../cures';
import { businessAllDiscounts } from '../discounts';
import { businessGiftVouchers } from '../giftVouchers';
import { businessAllLoyaltyPrograms } from '../loyaltyPrograms';

interface SortScreenProps {
  dismiss: () => void;
}

function useSorting(sorted: ReturnType<typeof sortsDefinitions>) {
  const dispatch = useDispatch();
  return (sort: readonly string[]) => dispatch(sorted({ sort }));
}

/** The orders in which the register offers what the salon has made, one screen each. */

export const SortDiscounts = ({ dismiss }: SortScreenProps) => (
  <SortForm entries={useSelector(businessAllDiscounts)} onSort={useSorting(userSortedDiscounts)} dismiss={dismiss} />
);

export const SortLoyaltyPrograms = ({ dismiss }: SortScreenProps) => (
  <SortForm
    entries={useSelector(businessAllLoyaltyPrograms)}
    onSort={useSorting(userSortedLoyaltyPrograms)}
    dismiss={dismiss}
  />
);

export const SortGiftVouchers = ({ dismiss }: SortScreenProps) => (
  <SortForm entries={useSelector(businessGiftVouchers)} onSort={useSorting(userSortedGiftVouchers)} dismiss={dismiss} />
);

export const SortCures = ({ dismiss }: SortScreenProps) => (
  <SortForm entries={useSelector(businessAllCures)} onSort={useSorting(userSortedCures)} dismiss={dismiss} />
);
