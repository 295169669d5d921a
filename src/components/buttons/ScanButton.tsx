import { ScanIcon } from '../indicators/icons';
import { ButtonWithIcon, type ButtonWithIconProps } from './ButtonWithIcon';

export type ScanButtonProps = Pick<ButtonWithIconProps, 'onPress' | 'localizedText' | 'localizedTextArgs' | 'testID'>;

export const ScanButton = ({ localizedText, ...props }: ScanButtonProps) => (
  <ButtonWithIcon {...props} icon={<ScanIcon />} localizedText={localizedText || 'actions/scan'} />
);
