import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Form } from '../components/forms/Form';
import { ROOM_FOR_BUTTONS } from '../components/forms/FormHeader';
import type { FormAction } from '../components/forms/formAction';
import { globalStyles, UI } from '../components/theme';
import type { State } from '../core/store/state';

/** One more level above a modal screen, for a side question of its own. */
export function SecondRouteModal() {
  const { component: Content, props } = useSelector(({ globalUI }: State) => globalUI.currentSecondRoute) ?? {};
  if (!Content) return null;
  const headerActions: FormAction[] = [
    { icon: 'md-arrow-back', text: 'actions/back', onPress: props?.dismiss },
    { icon: 'md-checkmark', text: 'actions/validate', onPress: props?.validate, isMain: true },
  ];
  return (
    <View style={[globalStyles.modal, styles.layer]}>
      <Form headerActions={headerActions} noScroll>
        <View style={styles.content}>
          <Content {...props} />
        </View>
      </Form>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { zIndex: UI.layers.secondRouteModalForm },
  content: { flex: 1, padding: 30, marginRight: ROOM_FOR_BUTTONS },
});
