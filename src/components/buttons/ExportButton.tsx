import { FileDownloadIcon } from '../indicators/icons';
import { ButtonWithIcon, type ButtonWithIconProps } from './ButtonWithIcon';

export type ExportButtonProps = Pick<ButtonWithIconProps, 'onPress' | 'localizedText' | 'localizedTextArgs' | 'testID'>;

export const ExportButton = ({ localizedText, ...props }: ExportButtonProps) => (
  <ButtonWithIcon {...props} icon={<FileDownloadIcon />} localizedText={localizedText || 'actions/export'} />
);
