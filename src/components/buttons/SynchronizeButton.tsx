import { ExchangeIcon } from '../indicators/icons';
import { ButtonWithIcon, type ButtonWithIconProps } from './ButtonWithIcon';

export type SynchronizeButtonProps = Pick<
  ButtonWithIconProps,
  'onPress' | 'localizedText' | 'localizedTextArgs' | 'testID'
>;

export const SynchronizeButton = ({ localizedText, ...props }: SynchronizeButtonProps) => (
  <ButtonWithIcon {...props} icon={<ExchangeIcon />} localizedText={localizedText || 'actions/synchronize'} />
);
