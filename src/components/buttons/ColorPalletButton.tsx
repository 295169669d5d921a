import { ColorPalletIcon } from '../indicators/icons';
import { ButtonWithIcon, type ButtonWithIconProps } from './ButtonWithIcon';

export const ColorPalletButton = (props: Omit<ButtonWithIconProps, 'icon' | 'style'>) => (
  <ButtonWithIcon {...props} icon={<ColorPalletIcon />} />
);
