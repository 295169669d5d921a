import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';
import { pushPromptToQueue } from '../../core/globalUI/state';
import { useTranslate } from '../../i18n/translation';
import { Icon } from '../Icon';
import { WarningModal } from '../layers/WarningModal';
import { Touchable } from '../Touchable';
import { colors } from '../theme/colors';

interface MoreInfoProps {
  title: string;
  text: string;
  style?: StyleProp<ViewStyle>;
  iconContainerStyle?: StyleProp<ViewStyle>;
}

/** An information sign that explains something when it is pressed. */
export function MoreInfo({ title, text, style, iconContainerStyle }: MoreInfoProps) {
  const dispatch = useDispatch();
  const label = useTranslate()(title);
  const explain = () => {
    const card = { localizedTitle: title, bodyText: text, submitButtonText: 'actions/ok', onSubmit: () => {} };
    // Queued, so that a prompt which is being answered is not lost.
    dispatch(pushPromptToQueue({ component: WarningModal, componentProps: card }));
  };
  return (
    <Touchable aria-label={label} onPress={explain} style={[styles.button, iconContainerStyle]}>
      <Icon name="md-information-circle" size={20} color={colors.grey800} style={style} />
    </Touchable>
  );
}

const styles = StyleSheet.create({ button: { padding: 20 } });
