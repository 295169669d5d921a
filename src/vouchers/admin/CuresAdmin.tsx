import { useDispatch, useSelector } from 'react-redux';
import { DefinitionRow, DefinitionsPage } from '../../catalogue/DefinitionsPage';
import type { AdminItemProps } from '../../components/adminIndex/AdminIndexItemsList';
import { openModal } from '../../core/modals';
import { ROUTES } from '../../core/routeNames';
import { useTranslate } from '../../i18n/translation';
import { userDeletedCure, userRestoredCure } from '../actions';
import { businessAllCures, type Cure } from '../cures';
import { Details } from './Details';

/** The packages of prepaid visits that the salon sells. */
export function CuresAdmin() {
  const dispatch = useDispatch();
  return (
    <DefinitionsPage
      texts="cures"
      entries={useSelector(businessAllCures)}
      row={CureRow}
      onCreate={() => dispatch(openModal('Cure', {}, ROUTES.CURES_ADD))}
      onSort={() => dispatch(openModal('SortCures'))}
    />
  );
}

function CureRow({ id: cureId, data }: AdminItemProps<Cure>) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const { quantity = 0 } = data;
  return (
    <DefinitionRow
      entry={data}
      onEdit={() => dispatch(openModal('Cure', { cureId }, ROUTES.CURES_EDIT))}
      onDelete={() => dispatch(userDeletedCure({ cureId }))}
      onRestore={() => dispatch(userRestoredCure({ cureId }))}
      additionnalContentsLeftSide={[
        <Details
          key="quantity"
          text={translate('cures/preview/quantityWithPlural', { count: quantity, qty: quantity })}
        />,
      ]}
    />
  );
}
