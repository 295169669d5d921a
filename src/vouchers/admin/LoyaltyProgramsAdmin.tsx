import { useDispatch, useSelector } from 'react-redux';
import { DefinitionRow, DefinitionsPage } from '../../catalogue/DefinitionsPage';
import type { AdminItemProps } from '../../components/adminIndex/AdminIndexItemsList';
import { openModal } from '../../core/modals';
import { ROUTES } from '../../core/routeNames';
import { userDeletedLoyaltyProgram, userRestoredLoyaltyProgram } from '../actions';
import { businessAllLoyaltyPrograms, type LoyaltyProgram } from '../loyaltyPrograms';

/** The loyalty cards that customers can have. */
export function LoyaltyProgramsAdmin() {
  const dispatch = useDispatch();
  return (
    <DefinitionsPage
      texts="loyaltyPrograms"
      entries={useSelector(businessAllLoyaltyPrograms)}
      row={LoyaltyProgramRow}
      onCreate={() => dispatch(openModal('LoyaltyProgram', {}, ROUTES.LOYALTY_ADD))}
      onSort={() => dispatch(openModal('SortLoyaltyPrograms'))}
    />
  );
}

function LoyaltyProgramRow({ id: loyaltyProgramId, data }: AdminItemProps<LoyaltyProgram>) {
  const dispatch = useDispatch();
  return (
    <DefinitionRow
      entry={data}
      onEdit={() => dispatch(openModal('LoyaltyProgram', { loyaltyProgramId }, ROUTES.LOYALTY_EDIT))}
      onDelete={() => dispatch(userDeletedLoyaltyProgram({ loyaltyProgramId }))}
      onRestore={() => dispatch(userRestoredLoyaltyProgram({ loyaltyProgramId }))}
    />
  );
}
