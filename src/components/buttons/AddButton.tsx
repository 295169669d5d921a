import { PlusIcon } from '../indicators/icons';
import { ButtonWithIcon, type ButtonWithIconProps } from './ButtonWithIcon';

export type AddButtonProps = Pick<ButtonWithIconProps, 'onPress' | 'localizedText' | 'localizedTextArgs' | 'testID'>;

export const AddButton = ({ localizedText, ...props }: AddButtonProps) => (
  <ButtonWithIcon {...props} icon={<PlusIcon />} localizedText={localizedText || 'actions/add'} />
);
