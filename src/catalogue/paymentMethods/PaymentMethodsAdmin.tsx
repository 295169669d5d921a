import { useDispatch, useSelector } from 'react-redux';
import type { AdminItemProps } from '../../components/adminIndex/AdminIndexItemsList';
import { openModal } from '../../core/modals';
import { ROUTES } from '../../core/routeNames';
import { DefinitionRow, DefinitionsPage } from '../DefinitionsPage';
import { deletePaymentMethod, restorePaymentMethod } from './actions';
import { businessAllCustomPaymentMethods, type PaymentMethod } from './state';

/** The ways of paying that the salon added to the usual ones. */
export function PaymentMethodsAdmin() {
  const dispatch = useDispatch();
  return (
    <DefinitionsPage
      texts="paymentMethods"
      entries={useSelector(businessAllCustomPaymentMethods)}
      row={PaymentMethodRow}
      onCreate={() => dispatch(openModal('AddPaymentMethod', {}, ROUTES.PAYMENT_METHODS_ADD))}
      onSort={() => dispatch(openModal('SortPaymentMethods'))}
      canSort
    />
  );
}

function PaymentMethodRow({ id, data }: AdminItemProps<PaymentMethod>) {
  const dispatch = useDispatch();
  return (
    <DefinitionRow
      entry={data}
      onEdit={() => dispatch(openModal('EditPaymentMethod', { paymentMethodId: id }, ROUTES.PAYMENT_METHODS_EDIT))}
      onDelete={() => dispatch(deletePaymentMethod({ id }))}
      onRestore={() => dispatch(restorePaymentMethod({ id }))}
    />
  );
}
