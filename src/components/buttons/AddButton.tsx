import { PlusIcon } from '../indicators/icons';
import { ButtonWithIcon, type LabelledButtonProps } from './ButtonWithIcon';

export const AddButton = ({ localizedText, ...props }: LabelledButtonProps) => (
  <ButtonWithIcon {...props} icon={<PlusIcon />} localizedText={localizedText || 'actions/add'} />
);
