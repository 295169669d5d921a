import { DateTime } from 'luxon';
import type { TableCell } from '../../components/tables/cells';
import { formatDate } from '../../helpers/dates';
import { formatPrice } from '../../helpers/prices';
import { tagOfStatus } from './Instalments';
import type { DeferredPaymentStatus } from './records';

export const amountCell = (amount: number | null | undefined): TableCell => ({
  text: formatPrice(amount, false, true),
  isAmount: true,
});

export const dateCell = (date: number | null | undefined): TableCell => ({
  text: date ? formatDate(DateTime.fromMillis(date), 'l') : '-',
});

export const statusCell = (status: DeferredPaymentStatus): TableCell => ({
  label: `pos/deferredPayments/status/${status}`,
  tagType: tagOfStatus(status),
});

/** The text is that of the column. */
export const linkCell = (text: string, onPress: () => void): TableCell => ({ text, onPress, numberOfLines: 2 });
