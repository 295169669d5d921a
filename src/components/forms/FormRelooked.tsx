/*
 * Assembles a form from the same FormFrame and FormFooter as Form does, but with wider body
 * padding, a header that is a title bar even without a title, and a footer only when there is an
 * action for it.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsLargeScreen } from '../../core/globalUI/state';
import type { FormProps } from './Form';
import { FormFooter } from './FormFooter';
import { FormFrame } from './FormFrame';
import { FormHeaderRelooked } from './FormHeaderRelooked';

/**
 * Without these props FormFooter falls back on its defaults, so left actions get their separating
 * line.
 */
type FormRelookedProps = Omit<
  FormProps,
  'footerIsHidden' | 'isLeft' | 'hideLeftButtonStyle' | 'customFooterStyle' | 'largeFooter'
>;

export function FormRelooked({
  headerActions,
  footerLeftActions = [],
  footerRightActions = [],
  ...props
}: FormRelookedProps) {
  const largeScreen = useSelector(getIsLargeScreen);
  return (
    <FormFrame
      ref={props.ref}
      title={props.headerTitle}
      titleArgs={props.headerTitleArgs}
      noScroll={props.noScroll}
      bodyStyle={[styles.body, props.innerWrapperStyle]}
      header={
        headerActions && (
          <FormHeaderRelooked actions={headerActions} headerTitle={props.headerTitle} args={props.headerTitleArgs} />
        )
      }
      footer={
        footerLeftActions.length + footerRightActions.length > 0 && (
          <FormFooter leftActions={footerLeftActions} rightActions={footerRightActions} largeScreen={largeScreen} />
        )
      }
    >
      {props.children}
    </FormFrame>
  );
}

/**
 * The 90 at the top clears the 72 of the title bar and leaves 18 between.
 */
const styles = StyleSheet.create({ body: { paddingHorizontal: 64, paddingVertical: 90 } });
