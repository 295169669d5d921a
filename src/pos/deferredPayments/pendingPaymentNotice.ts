import { currentDropdownChanged } from '../../core/globalUI/state';
import { lazyComponent } from '../../core/lazyComponent';

export const PaymentPendingModal = lazyComponent(() => import('./PaymentPendingModal'), 'PaymentPendingModal');

/** Shows that the customer has an instalment to pay. Nothing is drawn for one who has none. */
export const pendingPaymentNotice = (customerId: string | null | undefined) =>
  currentDropdownChanged({ component: PaymentPendingModal, props: { customerId, skipPositionning: true } });
