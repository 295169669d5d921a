import { ScanIcon } from '../indicators/icons';
import { ButtonWithIcon, type LabelledButtonProps } from './ButtonWithIcon';

export const ScanButton = ({ localizedText, ...props }: LabelledButtonProps) => (
  <ButtonWithIcon {...props} icon={<ScanIcon />} localizedText={localizedText || 'actions/scan'} />
);
