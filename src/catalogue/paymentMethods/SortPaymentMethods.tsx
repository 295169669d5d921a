import { useDispatch, useSelector } from 'react-redux';
import { SortForm } from '../../components/forms/SortForm';
import { sortPaymentMethods } from './actions';
import { businessCustomPaymentMethods } from './state';

/** The order in which the register offers the salon's own ways of paying. */
export function SortPaymentMethods({ dismiss }: { dismiss: () => void }) {
  const dispatch = useDispatch();
  return (
    <SortForm
      entries={useSelector(businessCustomPaymentMethods)}
      onSort={(sort) => dispatch(sortPaymentMethods({ sort }))}
      dismiss={dismiss}
    />
  );
}
