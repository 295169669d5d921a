import { StyleSheet, View } from 'react-native';
import { colors } from '../theme/colors';
import { FormTitleBar } from './FormTitleBar';
import { type FormAction, mainFirst } from './formAction';
import { HeaderAction } from './HeaderAction';

interface FormHeaderProps {
  actions?: readonly FormAction[];
  /** Translation key; without it, the buttons float over the body. */
  title?: string;
  args?: Record<string, unknown>;
}

export function FormHeader({ actions = [], title, args }: FormHeaderProps) {
  if (title) return <FormTitleBar actions={actions} title={title} args={args} inset={44} />;
  return (
    <View style={styles.floating}>
      {mainFirst(actions).map((action) => (
        <HeaderAction key={action.icon ?? action.text} action={action} withShadow />
      ))}
    </View>
  );
}

/** What the first row of a form without a title leaves free at its right end. */
export const ROOM_FOR_BUTTONS = 130;
/** The same, beside the way back alone. */
export const ROOM_FOR_WAY_BACK = 84;

const styles = StyleSheet.create({
  // What is scrolled below the buttons is hidden there whole: a tap on its rest would reach a button. The scroll bar that
  // comes with a mouse stays free.
  floating: {
    position: 'absolute',
    top: 0,
    right: 18,
    flexDirection: 'row-reverse',
    gap: 10,
    paddingTop: 28,
    paddingBottom: 10,
    paddingLeft: 10,
    paddingRight: 10,
    backgroundColor: colors.grey000,
    zIndex: 1,
  },
});
