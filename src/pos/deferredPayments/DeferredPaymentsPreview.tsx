import { useSelector } from 'react-redux';
import { EmptyState } from '../../components/layout/EmptyState';
import { Sideways } from '../../components/layout/Sideways';
import { WithRelooking } from '../../components/relooking';
import { Table } from '../../components/tables/Table';
import type { State } from '../../core/store/state';
import { CASH_IN, COMING, OUTDATED } from '../../core/vocabulary';
import { amountCell, dateCell, linkCell, statusCell } from './cells';
import type { EnhancedDeferredPayment } from './records';
import { useInstalmentActions } from './rowActions';
import { deferredPaymentsByCustomers } from './state';

const ACTIONS = 'pos/deferredPayments/listView/actions';
const LABELS = 'pos/deferredPayments/listView/label';

const isActive = ({ nextDeadline, unpaidAt, cancelledAt }: EnhancedDeferredPayment): boolean =>
  Boolean(nextDeadline && !unpaidAt && !cancelledAt);
const isAwaited = ({ status }: EnhancedDeferredPayment): boolean =>
  [COMING, CASH_IN, OUTDATED].some((awaited) => awaited === status);

/** What a customer pays in instalments. */
export function DeferredPaymentsPreview({ customerId }: { customerId?: string }) {
  const plans = useSelector((state: State) => deferredPaymentsByCustomers(state, customerId));
  const { pay, giveUp, showReceipt } = useInstalmentActions();
  if (plans.length === 0) return <EmptyState localizedText="customer/label/noDeferredPayments" />;
  return (
    <WithRelooking>
      <Sideways leastWidth={1240}>
        <Table
          scrollEnabled={false}
          data={plans}
          header={[
            { text: `${LABELS}/totalAmount`, width: 140 },
            { text: `${LABELS}/remainingAmountToPay`, width: 140 },
            { text: `${LABELS}/remainingDeadlinesNumber`, width: 140 },
            { text: `${LABELS}/nextDeadline`, width: 140 },
            'paiement/statusLabel',
            { text: `${ACTIONS}/pay`, width: 200 },
            { text: `${ACTIONS}/unpaid`, width: 200 },
            { text: `${ACTIONS}/receipt`, width: 140 },
          ]}
          formatRow={(plan) => [
            { ...amountCell(plan.totalAmount), width: 140 },
            { ...amountCell(plan.remainingToPay), width: 140 },
            { text: plan.remainingDeadlines, width: 140 },
            { ...dateCell(isAwaited(plan) ? plan.nextDeadline : null), width: 140 },
            statusCell(plan.status),
            { ...(isActive(plan) && linkCell(`${ACTIONS}/pay`, () => pay(plan))), width: 200 },
            { ...(isActive(plan) && linkCell(`${ACTIONS}/unpaid`, () => giveUp(plan))), width: 200 },
            { ...linkCell(`${ACTIONS}/receipt`, () => showReceipt(plan, true)), width: 140 },
          ]}
        />
      </Sideways>
    </WithRelooking>
  );
}
