/*
 * Describes sold cures for the shared views and connects them to the store. The hook builds the
 * texts, columns and search words; one component lists what customers hold and lets it be
 * extended, the other shows what ends in a period. Extending only dispatches an action with the
 * ids and the minutes.
 */
import { useMemo } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import type { StatisticsPeriod } from '../../reports/period';
import {
  allEmittedCuresSortedByPurchaseDate,
  businessAllCures,
  type EmittedCure,
  emittedCuresSortedByPurchaseDate,
  hasExpiredCures,
} from '../cures';
import { isPast } from '../validity';
import { businessEmittedCuresExtendDate } from './actions';
import { ExpiredItems } from './ExpiredItems';
import { SoldItems } from './SoldItems';
import { dayCell } from './SoldTable';
import type { SoldKind } from './soldKind';

function useCures(): SoldKind<EmittedCure> {
  const definitions = useSelector(businessAllCures);
  // The object stays the same until the definitions change, which matters because ExpiredItems
  // rebuilds its search whenever textsOf is a new function.
  return useMemo(() => {
    // A sold cure holds only the id of its model, so the name is looked up. Without a match, the
    // name is undefined.
    const nameOf = ({ modelId }: EmittedCure) => definitions.get(modelId ?? '')?.name;
    return {
      texts: 'emittedCures',
      idOf: ({ id }) => id ?? '',
      textsOf: (cure) => ({ model: nameOf(cure), holder: cure.customerName }),
      columns: [
        { title: 'name/label', cell: (cure) => ({ text: nameOf(cure) }) },
        { title: 'quantity/label', cell: ({ quantity }) => ({ text: quantity }) },
        { title: 'puchaseDate/label', cell: ({ boughtAt }) => dayCell(boughtAt) },
        {
          title: 'expiredOrDeleted/label',
          // The date of deletion goes before the end date. The flag is set for a deleted cure and
          // for one whose end has passed: deletedAt 100 with expires 200 shows 100, flagged.
          cell: ({ deletedAt, expires }) => dayCell(deletedAt || expires, Boolean(deletedAt) || isPast(expires)),
        },
        { title: 'customer/label', cell: ({ customerName }) => ({ text: customerName }) },
      ],
    };
  }, [definitions]);
}

const EXTENSION = { text: 'emittedCures/extends', units: 'emittedCures/frequencies' };

/**
 * A cure without an end has no date that could be moved.
 */
const hasEnd = ({ expires }: EmittedCure) => Boolean(expires);

/** The packages of visits that customers hold. */
export function EmittedCures() {
  // The hooks below are called inside the props, so they must stay unconditional to run in the
  // same order on each render.
  const dispatch = useDispatch();
  return (
    <SoldItems
      kind={useCures()}
      all={useSelector(allEmittedCuresSortedByPurchaseDate)}
      active={useSelector(emittedCuresSortedByPurchaseDate)}
      hasExpired={useSelector(hasExpiredCures)}
      canBeExtended={hasEnd}
      extension={EXTENSION}
      onExtend={(cureIds, addMinutes) => dispatch(businessEmittedCuresExtendDate({ cureIds, addMinutes }))}
    />
  );
}

/** The packages that end in a month or a year. */
export const ExpiredCures = (period: StatisticsPeriod) => (
  <ExpiredItems {...period} canBeSearched kind={useCures()} all={useSelector(allEmittedCuresSortedByPurchaseDate)} />
);
