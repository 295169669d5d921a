import { useEffect } from 'react';
import {
  Image,
  Keyboard,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { LocalizedText } from '../../components/LocalizedText';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { WithRelooking } from '../../components/relooking';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import type { AppUpdate } from '../../core/globalUI/records';
import { userSawAppUpdate } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { openStorePage, storePage } from '../../core/storePage';
import { useTranslate } from '../../i18n/translation';
import { bundle } from '../../platform/bundle';
import { hasSaleAtTill } from './saleAtTill';
import { updateIsShown } from './updateIsShown';

/** A style that a notice brings along as JSON; one that cannot be read is left out. */
function styleIn<Style extends TextStyle | ViewStyle>(text = ''): StyleProp<Style> {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** Invites to start the new version of the application. */
export function AppUpdates() {
  const update = useSelector(({ globalUI }: State) => globalUI.appVersion);
  const isSelling = useSelector(hasSaleAtTill);
  if (!update || !updateIsShown(update)) return null;
  const isOptional = !update.isRequired && !update.isMandatory;
  return isOptional && isSelling ? null : <UpdateCard update={update} isOptional={isOptional} />;
}

function UpdateCard({ update, isOptional }: { update: AppUpdate; isOptional: boolean }) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  useEffect(() => Keyboard.dismiss(), []);
  return (
    <OverlayCard
      // The ticket of the sale for which it has waited is handed over first.
      layer={isOptional ? UI.layers.dropdown : UI.layers.appUpdate}
      aria-label={translate('appUpdate/newVersion')}
      overlayStyle={styles.overlay}
      style={styles.card}
      onPressOutside={() => Keyboard.dismiss()}
    >
      <LocalizedText path="appUpdate/newVersion" role="heading" style={styles.title} />
      <ScrollView style={styles.news} contentContainerStyle={styles.centered}>
        {update.description && (
          <View style={[styles.description, styleIn<ViewStyle>(update.descriptionWrapperStyle)]}>
            <Text style={[styles.text, styleIn<TextStyle>(update.descriptionTextStyle)]}>{update.description}</Text>
          </View>
        )}
        {update.picture && (
          <Image source={{ uri: update.picture }} style={[styles.picture, styleIn(update.pictureStyle)]} />
        )}
      </ScrollView>
      <WithRelooking>
        <View style={styles.buttons}>
          {isOptional && <Button secondary text="appUpdate/later" onPress={() => dispatch(userSawAppUpdate())} />}
          <Button
            text="appUpdate/update"
            onPress={update.isCodePush || !storePage() ? () => bundle.restart() : openStorePage}
          />
        </View>
      </WithRelooking>
    </OverlayCard>
  );
}

const styles = StyleSheet.create({
  overlay: { padding: 24 },
  card: { width: 460, padding: 28, alignItems: 'center' },
  title: {
    fontSize: 20,
    lineHeight: 28,
    color: colors.grey900,
    fontWeight: UI.fontWeights.semiBold,
    textAlign: 'center',
  },
  news: { flexGrow: 0, alignSelf: 'stretch' },
  centered: { alignItems: 'center' },
  description: { marginTop: 12 },
  text: { fontSize: 14, lineHeight: 20, color: colors.grey800, textAlign: 'center' },
  picture: { width: 100, height: 100, marginTop: 16 },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 24 },
});
