import { useDispatch, useSelector } from 'react-redux';
import { DefinitionRow, DefinitionsPage } from '../../catalogue/DefinitionsPage';
import type { AdminItemProps } from '../../components/adminIndex/AdminIndexItemsList';
import { openModal } from '../../core/modals';
import { ROUTES } from '../../core/routeNames';
import { AMOUNT_DISCOUNT_TYPE } from '../../core/vocabulary';
import { formatPrice } from '../../helpers/prices';
import { userDeletedDiscount, userRestoredDiscount } from '../actions';
import { businessAllDiscounts, type Discount } from '../discounts';
import { Details } from './Details';

/** The discounts that the register offers ready-made. */
export function DiscountsAdmin() {
  const dispatch = useDispatch();
  return (
    <DefinitionsPage
      texts="discounts"
      entries={useSelector(businessAllDiscounts)}
      row={DiscountRow}
      onCreate={() => dispatch(openModal('Discount', {}, ROUTES.DISCOUNTS_ADD))}
      onSort={() => dispatch(openModal('SortDiscounts'))}
    />
  );
}

function DiscountRow({ id: discountId, data }: AdminItemProps<Discount>) {
  const dispatch = useDispatch();
  const { type, value = 0 } = data;
  const amount =
    type === AMOUNT_DISCOUNT_TYPE ? `${formatPrice(value, true)} €` : `${String(value).replace('.', ',')} %`;
  return (
    <DefinitionRow
      entry={data}
      onEdit={() => dispatch(openModal('Discount', { discountId }, ROUTES.DISCOUNTS_EDIT))}
      onDelete={() => dispatch(userDeletedDiscount({ discountId }))}
      onRestore={() => dispatch(userRestoredDiscount({ discountId }))}
      additionnalContentsLeftSide={[<Details key="value" text={`-${amount}`} />]}
    />
  );
}
