import type { ReactElement } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import type { TwoSteps } from '../buttons/Confirmation';
import type { IconName } from '../Icon';

interface LabelLook {
  /** Translation key. */
  readonly text?: string;
  readonly textArgs?: Record<string, unknown>;
  /** Shown after the label in bold. */
  readonly arg?: string;
  readonly isMain?: boolean;
  readonly numberOfLines?: number;
  readonly textStyle?: StyleProp<TextStyle>;
  readonly argStyle?: StyleProp<TextStyle>;
}

/** A button in the header or the footer of a form. */
export interface FormAction extends LabelLook {
  /** Drawn in place of a label. */
  readonly icon?: IconName;
  /** Several lines in place of `text`, on the right of a footer. */
  readonly texts?: readonly LabelLook[];
  readonly onPress?: () => void;
  readonly disabled?: boolean;
  readonly loading?: boolean;
  readonly isDestructive?: boolean;
  readonly isLink?: boolean;
  readonly isLabel?: boolean;
  /** The background while `isActive`. */
  readonly activeColor?: string;
  readonly isActive?: boolean;
  readonly isDeactived?: boolean;
  /** Asks for a second press. */
  readonly confirm?: TwoSteps<FormAction>;
  readonly testID?: string;
}

export type LeftAction = FormAction | ReactElement;

/** What the icons of forms do, for a screen reader. */
const ICON_LABELS: Readonly<Partial<Record<IconName, string>>> = {
  'md-arrow-back': 'actions/back',
  'md-checkmark': 'actions/validate',
  'md-close': 'common/close',
  'md-trash': 'actions/delete',
  pencil: 'actions/edit',
};

export const labelKeyOf = ({ icon, text }: FormAction): string | undefined => text ?? (icon && ICON_LABELS[icon]);

/**
 * Who goes on with the Tab key behind the last field comes to the check mark first, though it stands at the right: these
 * are drawn from right to left.
 */
export const mainFirst = (actions: readonly FormAction[]): readonly FormAction[] => [...actions].reverse();
