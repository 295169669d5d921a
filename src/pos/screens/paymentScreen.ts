import { lazyComponent } from '../../core/lazyComponent';

/** Loaded while a sale is being put together, so that it opens at once. */
export const POSPayment = lazyComponent(() => import('./payment/POSPayment'), 'POSPayment');
