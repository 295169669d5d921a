import { FileDownloadIcon } from '../indicators/icons';
import { ButtonWithIcon, type LabelledButtonProps } from './ButtonWithIcon';

export const ExportButton = ({ localizedText, ...props }: LabelledButtonProps) => (
  <ButtonWithIcon {...props} icon={<FileDownloadIcon />} localizedText={localizedText || 'actions/export'} />
);
