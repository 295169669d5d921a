/*
 * Assembles a full-screen form from lists of actions: a header, a padded body and a footer are
 * built here and handed to FormFrame, which places them and moves the body for the keyboard. The
 * ref goes straight through, so a caller gets FormFrame's handle. The screen size is read from the
 * store, so a Provider must stand above.
 */
import type { ReactNode, Ref } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsLargeScreen } from '../../core/globalUI/state';
import { FormFooter } from './FormFooter';
import { FormFrame, type FormHandle } from './FormFrame';
import { FormHeader } from './FormHeader';
import { TITLE_BAR_HEIGHT } from './FormTitleBar';
import type { FormAction, LeftAction } from './formAction';

export interface FormProps {
  /**
   * An empty list still draws the header; leaving the prop out removes it.
   */
  headerActions?: readonly FormAction[];
  headerTitle?: string;
  headerTitleArgs?: Record<string, unknown>;
  footerLeftActions?: readonly LeftAction[];
  footerRightActions?: readonly FormAction[];
  /** Draws the footer even when it is empty. */
  footerIsHidden?: boolean;
  isLeft?: boolean;
  hideLeftButtonStyle?: boolean;
  customFooterStyle?: StyleProp<ViewStyle>;
  largeFooter?: boolean;
  /**
   * Also drops the body's paddings and innerWrapperStyle, since FormFrame applies them only to the
   * scrolling body.
   */
  noScroll?: boolean;
  innerWrapperStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
  ref?: Ref<FormHandle>;
}

/** The full-screen form in which most things are edited. */
export function Form({ headerActions, footerLeftActions = [], footerRightActions = [], ...props }: FormProps) {
  const largeScreen = useSelector(getIsLargeScreen);
  const hasFooter = footerLeftActions.length > 0 || footerRightActions.length > 0 || props.footerIsHidden;
  return (
    <FormFrame
      ref={props.ref}
      title={props.headerTitle}
      titleArgs={props.headerTitleArgs}
      noScroll={props.noScroll}
      bodyStyle={[styles.body, props.headerTitle ? styles.belowTitle : undefined, props.innerWrapperStyle]}
      header={
        headerActions && <FormHeader actions={headerActions} title={props.headerTitle} args={props.headerTitleArgs} />
      }
      footer={
        hasFooter && (
          <FormFooter
            leftActions={footerLeftActions}
            rightActions={footerRightActions}
            largeScreen={largeScreen}
            isLeft={props.isLeft}
            hideLeftButtonStyle={props.hideLeftButtonStyle}
            customFooterStyle={props.customFooterStyle}
            largeFooter={props.largeFooter}
          />
        )
      }
    >
      {props.children}
    </FormFrame>
  );
}

/**
 * The title bar lies over the body, so with a title the top padding becomes 72 + 28 = 100 and the
 * content begins 28 below the bar.
 */
const styles = StyleSheet.create({
  body: { paddingHorizontal: 44, paddingVertical: 28 },
  belowTitle: { paddingTop: TITLE_BAR_HEIGHT + 28 },
});
