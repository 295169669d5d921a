import { ExchangeIcon } from '../indicators/icons';
import { ButtonWithIcon, type LabelledButtonProps } from './ButtonWithIcon';

export const SynchronizeButton = ({ localizedText, ...props }: LabelledButtonProps) => (
  <ButtonWithIcon {...props} icon={<ExchangeIcon />} localizedText={localizedText || 'actions/synchronize'} />
);
