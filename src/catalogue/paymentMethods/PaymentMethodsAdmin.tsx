import { useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { AdminIndex } from '../../components/adminIndex/AdminIndex';
import { AdminIndexHeader } from '../../components/adminIndex/AdminIndexHeader';
import { AdminIndexItem } from '../../components/adminIndex/AdminIndexItem';
import { AdminIndexItemsList, type AdminItemProps } from '../../components/adminIndex/AdminIndexItemsList';
import { openModal } from '../../core/modals';
import { ROUTES } from '../../core/routeNames';
import { deletePaymentMethod, restorePaymentMethod } from './actions';
import { businessAllCustomPaymentMethods, type PaymentMethod } from './state';

/** The ways of paying that the salon added to the usual ones. */
export function PaymentMethodsAdmin() {
  const dispatch = useDispatch();
  const methods = useSelector(businessAllCustomPaymentMethods);
  const [showsDeleted, setShowsDeleted] = useState(false);
  const hasDeleted = methods.some(({ deletedAt }) => Boolean(deletedAt));
  return (
    <AdminIndex
      headerComponent={
        <AdminIndexHeader
          onCreatePress={() => dispatch(openModal('AddPaymentMethod', {}, ROUTES.PAYMENT_METHODS_ADD))}
          createLabel="paymentMethods/buttons/add"
          onSortPress={() => dispatch(openModal('SortPaymentMethods'))}
          sortLabel="paymentMethods/buttons/sort"
          onToggleShowDeleted={hasDeleted ? () => setShowsDeleted(!showsDeleted) : undefined}
          isDisplayingDeleted={showsDeleted}
          displayDeletedLabel="paymentMethods/buttons/showDeleted"
          hideDeletedLabel="paymentMethods/buttons/hideDeleted"
        />
      }
      itemsListComponent={
        <AdminIndexItemsList tree={methods} isDisplayingDeleted={showsDeleted} itemComponent={PaymentMethodRow} />
      }
    />
  );
}

function PaymentMethodRow({ id, data: { name = '', color, deletedAt } }: AdminItemProps<PaymentMethod>) {
  const dispatch = useDispatch();
  return (
    <AdminIndexItem
      isRootTreeStyle
      title={name}
      color={color}
      isDeleted={Boolean(deletedAt)}
      onEdit={() => dispatch(openModal('EditPaymentMethod', { paymentMethodId: id }, ROUTES.PAYMENT_METHODS_EDIT))}
      onDelete={() => dispatch(deletePaymentMethod({ id }))}
      onRestore={() => dispatch(restorePaymentMethod({ id }))}
    />
  );
}
