import { StyleSheet, View } from 'react-native';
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
  floating: { position: 'absolute', top: 28, right: 28, flexDirection: 'row-reverse', gap: 10, zIndex: 1 },
});
