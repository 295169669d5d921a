import { useDispatch } from 'react-redux';
import { CircledIcon } from '../../components/indicators/CircledIcon';
import { ToastSuccessIcon } from '../../components/indicators/icons';
import { WarningModal } from '../../components/layers/WarningModal';
import { colors } from '../../components/theme/colors';
import { userUpdatedEmittedCuresServices } from '../actions';

interface ChangeEmittedCuresModalProps {
  cureId: string;
  servicesIds: readonly string[];
  dismiss: () => void;
}

const CheckIcon = () => (
  <CircledIcon backgroundColor={colors.green100} borderColor={colors.green400}>
    <ToastSuccessIcon />
  </CircledIcon>
);

/** Asks whether packages that were sold before can pay the new services too. */
export function ChangeEmittedCuresModal({ cureId, servicesIds, dismiss }: ChangeEmittedCuresModalProps) {
  const dispatch = useDispatch();
  return (
    <WarningModal
      icon={CheckIcon}
      localizedTitle="cures/modal/changeEmittedCuresTitle"
      bodyText="cures/modal/changeEmittedCuresQuestion"
      displayDismissBtn
      cancelButtonText="actions/cancel"
      submitButtonText="actions/save"
      onSubmit={() => dispatch(userUpdatedEmittedCuresServices({ cureId, servicesIds }))}
      dismiss={dismiss}
    />
  );
}
