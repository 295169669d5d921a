import { isAllowedToExportData } from '../../auth/accessCodes/selectors';
import {
  businessHadStripeTPEModuleEnabledOnce,
  currentBusinessCountryCode,
  currentBusinessLanguage,
} from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import { ROUTES } from '../../core/routeNames';
import type { State } from '../../core/store/state';
import { getAuthToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';
import type { BalanceTransaction, Payout } from '../../data/paymentPlatform';
import { FALLBACK_LANGUAGE, LANGUAGES } from '../../i18n/languages';
import { loadLanguage, translatorOf } from '../../i18n/translation';
import { selectStripeId } from '../account/state';
import {
  type Column,
  hasTransfersListOnlyTPEPayments,
  payoutColumns,
  textOf,
  totalsOf,
  transactionColumns,
} from './columns';
import type { AskedDays } from './useBalance';

/** What is sent: rows that are on screen, or days whose transactions the server fetches by itself. */
export type SentList =
  | { readonly payouts: readonly Payout[] }
  | { readonly transactions: readonly BalanceTransaction[] }
  | { readonly days: AskedDays };

/** Payouts are exported by whoever may export the transactions that they are made of. */
export const mayExportPayments = (state: State): boolean =>
  isAllowedToExportData(state, ROUTES.ONLINE_PAYMENT_TRANSACTION);

/** Asks the server to mail the list as a table, in the language of the salon. */
export async function createExport(state: State, list: SentList, emails: readonly object[]): Promise<void> {
  const businessId = currentBusinessId(state);
  const spoken = currentBusinessLanguage(state).slice(0, 2);
  const language = LANGUAGES.find((each) => each === spoken) ?? FALLBACK_LANGUAGE;
  await loadLanguage(language);
  const writing = { translate: translatorOf(language) };
  const hadStripeTpeEnabledOnce = businessHadStripeTPEModuleEnabledOnce(state);
  const request = {
    ...{ emails, format: 'csv', type: 'onlinePayment', businessId, hadStripeTpeEnabledOnce },
    countryCode: currentBusinessCountryCode(state),
    firebaseToken: await getAuthToken(),
  };
  const summaryOf = <Row>(columns: readonly Column<Row>[], rows: readonly Row[]) => ({
    summaryHeader: columns.map(({ title }) => writing.translate(title)),
    summaryLines: rows.map((row) => columns.map((column) => textOf(column, row, writing))),
    summaryFooter: totalsOf(columns, rows, writing),
  });
  if ('payouts' in list) {
    await callLambda('sendEmailExportData', {
      ...request,
      ...summaryOf(
        payoutColumns(({ arrival_date }) => arrival_date),
        list.payouts,
      ),
    });
    return;
  }
  const withMethod = hadStripeTpeEnabledOnce;
  if ('transactions' in list) {
    const withDetails = !hasTransfersListOnlyTPEPayments(list.transactions);
    const summary = summaryOf(transactionColumns({ withMethod, withDetails }), list.transactions);
    await callLambda('sendEmailExportData', { ...request, ...summary });
    return;
  }
  const columns = transactionColumns({ withMethod, withDetails: true });
  await callLambda('sendEmailExportData', {
    ...{ ...request, noData: true },
    summaryHeader: columns.map(({ title }) => writing.translate(title)),
    actions: { ...list.days, type: 'connect.retrieveStripe', accountId: selectStripeId(state), businessId },
  });
}
