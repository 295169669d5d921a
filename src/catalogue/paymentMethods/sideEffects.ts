import { below } from '../../helpers/records';
import { answering, type Moment } from '../answering';
import { changeEntry, deleteEntry, restoreEntry, sortEntries, type Values } from '../commands';
import {
  createPaymentMethod,
  deletePaymentMethod,
  editPaymentMethod,
  restorePaymentMethod,
  sortPaymentMethods,
} from './actions';
import { paymentMethodsSelector } from './state';

const answer = answering(paymentMethodsSelector);

const inSalon = ({ businessId }: Moment, values: Values): Values =>
  below(`business_payment_methods/${businessId}`, values);

/** Writes what people do with the salon's own ways of paying. */
export function* paymentMethodsSideEffects(): Generator {
  yield* answer(createPaymentMethod, (method, _, now) => inSalon(now, changeEntry(now.newId(), method)));
  yield* answer(editPaymentMethod, ({ id, ...changes }, _, now) => inSalon(now, changeEntry(id, changes)));
  yield* answer(deletePaymentMethod, ({ id }, _, now) => inSalon(now, deleteEntry(id, now.at)));
  yield* answer(restorePaymentMethod, ({ id }, _, now) => inSalon(now, restoreEntry(id)));
  yield* answer(sortPaymentMethods, ({ sort }, _, now) => inSalon(now, sortEntries(sort)));
}
