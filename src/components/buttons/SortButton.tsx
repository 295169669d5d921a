import { SortIcon } from '../indicators/icons';
import { ButtonWithIcon, type ButtonWithIconProps } from './ButtonWithIcon';

export type SortButtonProps = Pick<ButtonWithIconProps, 'onPress' | 'localizedText' | 'localizedTextArgs' | 'testID'>;

export const SortButton = ({ localizedText, ...props }: SortButtonProps) => (
  <ButtonWithIcon {...props} icon={<SortIcon />} localizedText={localizedText || 'actions/sort'} />
);
