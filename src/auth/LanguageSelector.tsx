import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../components/buttons/Button';
import { Checkbox } from '../components/Checkbox';
import { Icon } from '../components/Icon';
import { OverlayCard } from '../components/layers/OverlayCard';
import { Hr } from '../components/layout/Hr';
import { Text } from '../components/Text';
import { colors, UI } from '../components/theme';
import type { Language } from '../i18n/languages';
import { getLanguage, userSelectedLanguage } from '../i18n/locale';
import { loadLanguage, useTranslate } from '../i18n/translation';
import { languages } from './languages';

/** Changes the language of the interface. Title and button speak the language that is being chosen, as soon as they can. */
export function LanguageSelector({ dismiss }: { dismiss: () => void }) {
  const dispatch = useDispatch();
  const [chosen, setChosen] = useState<Language | null>(useSelector(getLanguage));
  const translate = useTranslate(chosen ?? undefined);
  const choose = (language: Language) => {
    setChosen(language);
    loadLanguage(language).catch(console.warn);
  };
  const validate = () => {
    if (chosen) dispatch(userSelectedLanguage({ language: chosen }));
    dismiss();
  };
  return (
    <OverlayCard
      aria-label={translate('languageSelector/chooseCountry')}
      layer={UI.layers.certificateModal}
      style={styles.card}
      onDismiss={dismiss}
    >
      <View style={styles.header}>
        <Text role="heading" style={styles.title}>
          {translate('languageSelector/chooseCountry')}
        </Text>
        <Icon name="md-close" aria-label={translate('actions/close')} onPress={dismiss} />
      </View>
      <Hr />
      <View role="radiogroup">
        {languages.map(({ id, name }, index) => (
          <Checkbox
            key={id}
            radio
            label={name}
            checked={id === chosen}
            onPress={() => choose(id)}
            style={[styles.language, index > 0 && styles.separated]}
            labelStyle={styles.name}
          />
        ))}
      </View>
      <Hr />
      <Button rawText={translate('languageSelector/validate')} onPress={validate} style={styles.button} />
    </OverlayCard>
  );
}

const styles = StyleSheet.create({
  card: { width: 420, padding: 0 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 20 },
  title: { flex: 1, fontSize: 16, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  language: { minHeight: 56, paddingHorizontal: 20, gap: 14 },
  separated: { borderTopWidth: UI.borderWidth, borderTopColor: colors.grey200 },
  name: { fontSize: 14, fontWeight: UI.fontWeights.regular },
  button: { margin: 20 },
});
