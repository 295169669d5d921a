import { action } from '../../core/store/action';

/** An instalment was paid. */
export const userPayDeadlineEvent = action('USER_PAY_DEADLINE_EVENT');
/** The rest of a plan was given up. */
export const planWasMarkedAsUnpaid = action('DEFERRED_PAYMENT_WAS_MARKED_AS_UNPAID');
