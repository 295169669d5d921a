import { action } from '../../core/store/action';
import { sortsDefinitions } from '../definitions';
import type { PaymentMethod } from './state';

type Fields = Pick<PaymentMethod, 'name' | 'color' | 'customNameEFSTA'>;

export const createPaymentMethod = action<Fields>('USER_CREATED_PAYMENT_METHOD');
/** Holds the fields that the form changed. */
export const editPaymentMethod = action<Fields & { id: string }>('USER_EDITED_PAYMENT_METHOD');
export const deletePaymentMethod = action<{ id: string }>('USER_DELETED_PAYMENT_METHOD');
export const restorePaymentMethod = action<{ id: string }>('USER_RESTORED_PAYMENT_METHOD');
export const sortPaymentMethods = sortsDefinitions('USER_SORTED_PAYMENT_METHODS');
