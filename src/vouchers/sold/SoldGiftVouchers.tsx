/*
 * Describes sold gift vouchers for the shared views and connects them to the store. The hook
 * builds the columns, among them one with a button to print; one component lists the vouchers with
 * extension and export, the other shows those that end in a period. Printing, extending and
 * exporting all go out as actions.
 */
import { useMemo } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { openModal } from '../../core/modals';
import { formatPrice } from '../../helpers/prices';
import { inPairs } from '../../helpers/texts';
import { userRequestedPrintedGiftVoucher } from '../../pos/sale/actions';
import type { StatisticsPeriod } from '../../reports/period';
import {
  allEmittedGiftVouchersSortedByPurchaseDate,
  businessActiveEmittedVouchers,
  hasExpiredGiftVouchers,
  type ListedGiftVoucher,
} from '../giftVouchers';
import { businessEmittedGiftVouchersExtendDate, userRequestedGiftVoucherExport } from './actions';
import { ExpiredItems } from './ExpiredItems';
import { SoldItems } from './SoldItems';
import { dayCell } from './SoldTable';
import type { SoldKind } from './soldKind';

function useVouchers(): SoldKind<ListedGiftVoucher> {
  const dispatch = useDispatch();
  // Everything in the object depends on dispatch alone, so it is built once and the search in
  // ExpiredItems is not rebuilt on each render.
  return useMemo(
    () => ({
      texts: 'emittedGiftVouchers',
      // Rows are told apart by their key in the store, while the search and the first column use
      // the code on the voucher.
      idOf: ({ voucherId }) => voucherId,
      textsOf: ({ id, customer }) => ({ code: id, holder: customer }),
      columns: [
        { title: 'id/label', cell: ({ id }) => ({ text: inPairs(id) }) },
        { title: 'amount/label', cell: ({ amount }) => ({ text: formatPrice(amount, false, true), isAmount: true }) },
        {
          title: 'restrict/label',
          width: '13.5%',
          // A voucher without a restriction uses the text for "none", so the key of the
          // translation is always complete.
          cell: ({ restrict }) => ({ localizedText: `emittedGiftVouchers/listView/restrict/${restrict || 'none'}` }),
        },
        { title: 'puchaseDate/label', cell: ({ boughtAt }) => dayCell(boughtAt) },
        {
          title: 'expiredOrDeleted/label',
          // The date of deletion goes before the end date. Here only a deletion sets the flag; an
          // end that has passed does not.
          cell: ({ deletedAt, expires }) => dayCell(deletedAt || expires, Boolean(deletedAt)),
        },
        { title: 'customer/label', cell: ({ customer }) => ({ text: customer }) },
        {
          title: 'print',
          // The key was added for the list, so it is taken off again and the action gets the
          // voucher as it was stored.
          cell: ({ voucherId: _, ...giftVoucher }) => ({
            text: 'emittedGiftVouchers/buttons/print',
            onPress: () => dispatch(userRequestedPrintedGiftVoucher({ giftVoucher })),
          }),
        },
      ],
    }),
    [dispatch],
  );
}

const EXTENSION = { text: 'giftVoucher/prolongValidityDate', units: 'giftVoucher/frequencies' };

/** The vouchers that customers hold. */
export function EmittedGiftVouchers() {
  // The export is not started here: the button opens a form, which is given the action to use when
  // it is submitted. Extending sends the chosen keys with the minutes, negative ones included.
  const dispatch = useDispatch();
  return (
    <SoldItems
      kind={useVouchers()}
      all={useSelector(allEmittedGiftVouchersSortedByPurchaseDate)}
      active={useSelector(businessActiveEmittedVouchers)}
      hasExpired={useSelector(hasExpiredGiftVouchers)}
      extension={EXTENSION}
      onExtend={(voucherIds, addMinutes) => dispatch(businessEmittedGiftVouchersExtendDate({ voucherIds, addMinutes }))}
      onExport={() => dispatch(openModal('ExportForm', { submitAction: userRequestedGiftVoucherExport }))}
    />
  );
}

/** The vouchers that end in a month or a year. */
export const ExpiredGiftVouchers = (period: StatisticsPeriod) => (
  <ExpiredItems {...period} kind={useVouchers()} all={useSelector(allEmittedGiftVouchersSortedByPurchaseDate)} />
);
