import { ScrollView, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { Checkbox } from '../components/Checkbox';
import { LocalizedText } from '../components/LocalizedText';
import { ContainerBoxShadow } from '../components/layout/ContainerBoxShadow';
import { HeaderPage } from '../components/layout/HeaderPage';
import { colors, UI } from '../components/theme';
import { currentBusinessId } from '../core/globalUI/state';
import { updateMap } from '../data/database';
import { useTranslate } from '../i18n/translation';
import {
  birthdayIsMandatoryByAdmin,
  businessIsBirthdayHidden,
  businessIsBirthdayMandatory,
  businessIsGenderHidden,
  businessIsGenderMandatory,
  businessMoreClientInfo,
} from './fieldSettings';

const OPPOSITES = {
  isGenderHidden: 'isGenderMandatory',
  isGenderMandatory: 'isGenderHidden',
  isBirthdayHidden: 'isBirthdayMandatoryByPro',
  isBirthdayMandatoryByPro: 'isBirthdayHidden',
} as const;

type Field = keyof typeof OPPOSITES;

/** What is written when a box is pressed: a field of the form is never both hidden and required. */
export const toggledSetting = (field: Field, isOn: boolean): Readonly<Partial<Record<Field, boolean>>> =>
  isOn ? { [field]: false } : { [field]: true, [OPPOSITES[field]]: false };

/** Which fields the file of a customer shows, and which ones it asks for. */
export function ClientSettings() {
  const translate = useTranslate();
  const businessId = useSelector(currentBusinessId) ?? '';
  const hidesGender = useSelector(businessIsGenderHidden);
  const asksForGender = useSelector(businessIsGenderMandatory);
  const genderIsFixed = useSelector(businessMoreClientInfo);
  const hidesBirthday = useSelector(businessIsBirthdayHidden);
  const asksForBirthday = useSelector(businessIsBirthdayMandatory);
  const birthdayIsFixed = useSelector(birthdayIsMandatoryByAdmin);

  const toggle = (field: Field, isOn: boolean) => () => {
    updateMap(`businesses/${businessId}/settings`, toggledSetting(field, isOn)).catch(console.warn);
  };

  return (
    <ScrollView contentContainerStyle={styles.page}>
      <HeaderPage text={translate('admin/clientSettings/manage/title')} />
      <ContainerBoxShadow style={styles.box}>
        <LocalizedText path="admin/clientSettings/manage/descriptionTop" />
        <LocalizedText path="admin/clientSettings/manage/descriptionBottom" style={styles.bold} />
      </ContainerBoxShadow>
      <ContainerBoxShadow style={styles.box}>
        <LocalizedText role="heading" path="admin/clientSettings/manage/gender" style={styles.bold} />
        <Checkbox
          localizedLabel="admin/clientSettings/manage/hideFields"
          checked={hidesGender}
          disabled={genderIsFixed}
          onPress={toggle('isGenderHidden', hidesGender)}
        />
        <Checkbox
          localizedLabel="admin/clientSettings/manage/mandatoryFields"
          checked={asksForGender}
          disabled={genderIsFixed}
          onPress={toggle('isGenderMandatory', asksForGender)}
        />
        <LocalizedText role="heading" path="admin/clientSettings/manage/birthday" style={[styles.bold, styles.next]} />
        <Checkbox
          localizedLabel="admin/clientSettings/manage/hideFields"
          checked={hidesBirthday}
          disabled={birthdayIsFixed}
          onPress={toggle('isBirthdayHidden', hidesBirthday)}
        />
        <Checkbox
          localizedLabel="admin/clientSettings/manage/mandatoryFields"
          checked={asksForBirthday || birthdayIsFixed}
          disabled={birthdayIsFixed}
          onPress={toggle('isBirthdayMandatoryByPro', asksForBirthday)}
        />
      </ContainerBoxShadow>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { padding: 20, gap: 16 },
  box: { padding: 20, gap: 8, alignItems: 'flex-start' },
  bold: { fontWeight: UI.fontWeights.bold, color: colors.grey900 },
  next: { marginTop: 12 },
});
