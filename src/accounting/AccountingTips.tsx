import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { businessCustomPaymentMethods, businessPaymentMethods } from '../catalogue/paymentMethods/state';
import { Sideways } from '../components/layout/Sideways';
import type { TableTitle } from '../components/tables/cells';
import { FootedTable } from '../components/tables/FootedTable';
import { businessAllOrderedPeopleCalendars } from '../core/business/calendars';
import { businessHasAcceptedCGS, businessHasStripeTPEModuleEnabledSelector } from '../core/business/selectors';
import type { State } from '../core/store/state';
import {
  CREDIT_CARD_PAIEMENT_METHOD,
  CURE_PAIEMENT_METHOD,
  OTHER_PAIEMENT_METHOD,
  STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD,
} from '../core/vocabulary';
import { formatPrice } from '../helpers/prices';
import { useTranslate } from '../i18n/translation';
import { FiguresPage } from '../reports/FiguresPage';
import type { StatisticsPeriod } from '../reports/period';
import { type TipsByCalendar, tipsTable } from './tips';
import { useRegisterAccounts } from './useAccounts';

interface TipsColumn {
  readonly title: TableTitle;
  readonly methods: readonly string[];
}

const titled = (method: string) => `pos/period/payments/methods/${method}`;

/** Those that the salon has. Without the terminal, its former tips count as those by card. */
function useTipsColumns(): readonly TipsColumn[] {
  const methods = useSelector(businessPaymentMethods);
  const custom = useSelector(businessCustomPaymentMethods);
  const hasTerminal = useSelector(
    (state: State) => businessHasStripeTPEModuleEnabledSelector(state) && businessHasAcceptedCGS(state),
  );
  return useMemo(() => {
    const leftOut: readonly string[] = [
      CURE_PAIEMENT_METHOD,
      OTHER_PAIEMENT_METHOD,
      ...(hasTerminal ? [] : [STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD]),
    ];
    const countedIn = (method: string) =>
      method === CREDIT_CARD_PAIEMENT_METHOD && !hasTerminal
        ? [method, STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD]
        : [method];
    return [
      ...methods
        .filter((method) => !leftOut.includes(method))
        .map((method) => ({ title: titled(method), methods: countedIn(method) })),
      ...custom
        .entrySeq()
        .toArray()
        .map(([id, { name }]) => ({ title: { raw: name ?? '' }, methods: [id] })),
      { title: titled(OTHER_PAIEMENT_METHOD), methods: [OTHER_PAIEMENT_METHOD] },
    ];
  }, [methods, custom, hasTerminal]);
}

const tipsCell = ({ amount, count }: { amount: number; count: number }) => ({
  text: `${formatPrice(amount)}  (${count})`,
  isAmount: true,
});

/** Who was given which tips within a period of the accounts, and how they were paid. */
export function AccountingTips(period: StatisticsPeriod) {
  const translate = useTranslate();
  const people = useSelector(businessAllOrderedPeopleCalendars);
  const columns = useTipsColumns();
  const answer = useRegisterAccounts<TipsByCalendar>('getBusinessTips', period);
  const calendars = [
    ...(people?.entrySeq().toArray() ?? []).map(([id, { name, deletedAt }]) => ({ id, name: name ?? '', deletedAt })),
    { id: 'resources', name: translate('pos/accountingPeriod/tips/resources') },
  ];
  return (
    <FiguresPage answer={answer} period={period} errorText="pos/accountingPeriod/tips/notLoaded">
      {(found) => (
        <Sideways leastWidth={250 * (columns.length + 2)}>
          <FootedTable
            scrollEnabled={false}
            {...tipsTable(
              found,
              calendars,
              columns.map(({ methods }) => methods),
            )}
            header={[
              'pos/accountingPeriod/tips/calendar',
              'pos/accountingPeriod/tips/calendarTotal',
              ...columns.map(({ title }) => title),
            ]}
            formatRow={({ name, tips }) => [{ text: name }, ...tips.map(tipsCell)]}
            formatFooter={({ tips }) => [{ text: translate('pos/accountingPeriod/tips/total') }, ...tips.map(tipsCell)]}
          />
        </Sideways>
      )}
    </FiguresPage>
  );
}
