import { SortIcon } from '../indicators/icons';
import { ButtonWithIcon, type LabelledButtonProps } from './ButtonWithIcon';

export const SortButton = ({ localizedText, ...props }: LabelledButtonProps) => (
  <ButtonWithIcon {...props} icon={<SortIcon />} localizedText={localizedText || 'actions/sort'} />
);
