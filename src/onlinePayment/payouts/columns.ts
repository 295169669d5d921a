import { DateTime } from 'luxon';
import type { BalanceTransaction, Payout } from '../../data/paymentPlatform';
import { formatDate } from '../../helpers/dates';
import { formatPrice } from '../../helpers/prices';
import type { Translate } from '../../i18n/translation';
import { GLOBAL_TAB, TPE_STRIPE_TAB } from './tabs';

/** Whose texts are written, and whose time. */
export interface Writing {
  readonly translate: Translate;
  /** That of the application unless given. */
  readonly zone?: string;
}

/** One column of a list, on screen and in a file: a text, or an amount that is added up. */
export interface Column<Row> {
  /** Translation key. */
  readonly title: string;
  readonly text?: (row: Row, writing: Writing) => string;
  readonly amount?: (row: Row) => number;
}

const priceOf = (cents: number) => formatPrice(cents, false, true);

export const textOf = <Row>({ text, amount }: Column<Row>, row: Row, writing: Writing): string =>
  amount ? priceOf(amount(row)) : (text?.(row, writing) ?? '');

/** Below the last row: the first column says what stands there. */
export function totalsOf<Row>(columns: readonly Column<Row>[], rows: readonly Row[], { translate }: Writing): string[] {
  return columns.map(({ amount }, index) => {
    if (index === 0) return translate('onlinePayment/total');
    return amount ? priceOf(rows.reduce((sum, row) => sum + amount(row), 0)) : '';
  });
}

/** The text of a value that comes from the platform: one that is new here is shown as it is named. */
function nameOf(translate: Translate, group: string, value: string): string {
  const key = `${group}/${value}`;
  const text = translate(key);
  return text === key ? value : text;
}

function timeOf(seconds: number, { translate, zone }: Writing): string {
  const time = DateTime.fromSeconds(seconds, { zone });
  return translate('paiement/date', { date: formatDate(time, 'dayMonth'), hour: formatDate(time, 'LT') });
}

const statusOf = (status: string, { translate }: Writing): string => nameOf(translate, 'paiement/status', status);

export const isTerminalPayment = ({ source }: BalanceTransaction): boolean =>
  source?.metadata.paymentType === 'stripeTPE';

export const transactionsOfTab = (tab: number, all: readonly BalanceTransaction[]): readonly BalanceTransaction[] =>
  tab === GLOBAL_TAB ? all : all.filter((row) => isTerminalPayment(row) === (tab === TPE_STRIPE_TAB));

function reasonOf(row: BalanceTransaction, { translate }: Writing): string {
  const { alterationType, transactionType } = row.source?.metadata ?? {};
  if (alterationType) return nameOf(translate, 'paiement/alterationType', alterationType);
  return transactionType && !isTerminalPayment(row)
    ? nameOf(translate, 'payment/transactionType', transactionType)
    : '';
}

const TIME: Column<BalanceTransaction> = {
  title: 'paiement/time',
  text: ({ created }, writing) => timeOf(created, writing),
};
const METHOD: Column<BalanceTransaction> = {
  title: 'paiement/type',
  text: (row, { translate }) => translate(`paiement/${isTerminalPayment(row) ? 'TPEStripeMethod' : 'onlineMethod'}`),
};
const STATUS: Column<BalanceTransaction> = {
  title: 'paiement/statusLabel',
  text: ({ type }, writing) => statusOf(type, writing),
};
const AMOUNTS: readonly Column<BalanceTransaction>[] = [
  { title: 'paiement/initialAmount', amount: ({ amount }) => amount },
  { title: 'paiement/amount', amount: ({ net }) => net },
  { title: 'paiement/fees', amount: ({ fee }) => fee },
];
const DETAILS: readonly Column<BalanceTransaction>[] = [
  { title: 'paiement/alterationType/header', text: reasonOf },
  { title: 'paiement/customerName', text: ({ source }) => source?.metadata.customerName ?? '' },
];

interface ShownColumns {
  /** Tells payments at a reader from those online. */
  readonly withMethod?: boolean;
  /** Readers know neither customers nor reasons. */
  readonly withDetails?: boolean;
}

export const transactionColumns = ({
  withMethod,
  withDetails,
}: ShownColumns): readonly Column<BalanceTransaction>[] => [
  TIME,
  ...(withMethod ? [METHOD] : []),
  STATUS,
  ...AMOUNTS,
  ...(withDetails ? DETAILS : []),
];

export const hasTransfersListOnlyTPEPayments = (rows: readonly BalanceTransaction[]): boolean =>
  rows.every(isTerminalPayment);

export const payoutColumns = (dateOf: (payout: Payout) => number): readonly Column<Payout>[] => [
  { title: 'paiement/payout/duedate', text: (payout, writing) => timeOf(dateOf(payout), writing) },
  { title: 'paiement/payout/amount', amount: ({ amount }) => amount },
  { title: 'paiement/statusLabel', text: ({ status }, writing) => statusOf(status, writing) },
];
