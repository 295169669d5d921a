import { EyeIcon } from '../inputs/EyeIcon';
import { colors } from '../theme/colors';
import { ButtonWithIcon, type ButtonWithIconProps } from './ButtonWithIcon';

interface VisibilityButtonProps extends Pick<ButtonWithIconProps, 'onPress' | 'testID'> {
  /** Deleted records are being shown, and the button offers to hide them. */
  isClosed?: boolean;
  localizedOpenText?: string;
  localizedOpenTextArgs?: Record<string, unknown>;
  localizedClosedText?: string;
  localizedClosedTextArgs?: Record<string, unknown>;
}

export function VisibilityButton({ isClosed = false, onPress, testID, ...texts }: VisibilityButtonProps) {
  const label = isClosed
    ? { localizedText: texts.localizedClosedText || 'actions/hideDeleted', args: texts.localizedClosedTextArgs }
    : { localizedText: texts.localizedOpenText || 'actions/displayDeleted', args: texts.localizedOpenTextArgs };
  return (
    <ButtonWithIcon
      testID={testID}
      onPress={onPress}
      icon={<EyeIcon size={16} color={colors.grey700} closed={isClosed} />}
      localizedText={label.localizedText}
      localizedTextArgs={label.args}
    />
  );
}
