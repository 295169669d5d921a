/*
 * Lays a form's actions out in a bar, the left ones in a strip that gives way when room is short
 * and the right ones at their full width. Entries on the left may be ready elements, which are
 * drawn as they are; the others become a FooterButton. The look in use chooses the background and
 * which side takes up the spare room.
 */
import { Fragment, isValidElement } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { keyInRow } from '../buttons/Confirmation';
import { SidewaysStrip } from '../layout/SidewaysStrip';
import { useIsRelooked } from '../relooking';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { FooterButton } from './FooterButton';
import type { FormAction, LeftAction } from './formAction';

interface FormFooterProps {
  leftActions?: readonly LeftAction[];
  rightActions?: readonly FormAction[];
  largeScreen?: boolean;
  /** Actions on the left get a line at their right. */
  isLeft?: boolean;
  /**
   * Takes the lines away except beside actions that have a confirm.
   */
  hideLeftButtonStyle?: boolean;
  /**
   * Applied to the bar and again to the left strip inside it, so a padding given here counts
   * twice.
   */
  customFooterStyle?: StyleProp<ViewStyle>;
  /** The taller footer of the new look, over the full width. */
  largeFooter?: boolean;
}

/**
 * The type predicate inferred from this lets the other branch read the action as a FormAction.
 */
const isElement = (action: LeftAction) => isValidElement(action);

export function FormFooter({
  leftActions = [],
  rightActions = [],
  largeScreen,
  isLeft = true,
  ...props
}: FormFooterProps) {
  const isRelooked = useIsRelooked();
  const look = isRelooked ? newLook : oldLook;
  // Without the new look, largeFooter has no effect.
  const isLarge = isRelooked && props.largeFooter;
  return (
    <View style={[styles.bar, look.bar, isLarge && styles.largeBar, props.customFooterStyle]}>
      {leftActions.length > 0 && (
        <SidewaysStrip
          style={[styles.left, look.left, isLarge && styles.fullWidth, props.customFooterStyle]}
          contentContainerStyle={styles.leftContent}
        >
          {leftActions.map((action, index) =>
            isElement(action) ? (
              <Fragment key={index}>{action}</Fragment>
            ) : (
              <FooterButton
                key={keyInRow(action, index)}
                action={action}
                largeScreen={largeScreen}
                separated={isLeft && (!props.hideLeftButtonStyle || Boolean(action.confirm))}
              />
            ),
          )}
        </SidewaysStrip>
      )}
      {rightActions.length > 0 && (
        <View style={[styles.right, look.right]}>
          {rightActions.map((action, index) => (
            <FooterButton key={keyInRow(action, index)} action={action} largeScreen={largeScreen} isRight />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    height: UI.footerHeight,
    borderTopWidth: UI.borderWidth,
    borderTopColor: UI.borderColor,
  },
  largeBar: { height: 'auto', minHeight: UI.footerHeight + 56, width: '100%' },
  fullWidth: { width: '100%' },
  // As high as the bar, so that nothing of a button's focus is cut off.
  left: { alignSelf: 'stretch' },
  leftContent: { flexGrow: 1, alignItems: 'center' },
  right: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', paddingRight: 12 },
});

/**
 * The left strip fills the spare room; without one, the automatic margin still pushes the right
 * actions to the end.
 */
const oldLook = StyleSheet.create({
  bar: { backgroundColor: UI.backgroundGrey },
  left: { flexGrow: 1, flexShrink: 1 },
  right: { flexShrink: 0, marginLeft: 'auto' },
});

/**
 * Here the right side grows instead, and its flex-end alignment keeps the actions at the end.
 */
const newLook = StyleSheet.create({
  bar: { backgroundColor: colors.grey000 },
  left: { flexGrow: 0, flexShrink: 1 },
  right: { flexGrow: 1, flexShrink: 0 },
});
