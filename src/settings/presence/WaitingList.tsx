import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { Checkbox } from '../../components/Checkbox';
import { useStoredFields } from '../../components/forms/useStoredFields';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { Divider } from '../../components/layout/Divider';
import { HeaderBanner } from '../../components/layout/HeaderBanner';
import { colors, UI } from '../../components/theme';
import { updatedSkipWaitingList } from '../../core/business/actions';
import { waitingListSelector } from '../../core/business/selectors';
import { useTranslate } from '../../i18n/translation';

const CHOICES = [
  { isSkipped: false, label: 'waitingList/activated' },
  { isSkipped: true, label: 'waitingList/deactivated' },
];

/** Whether customers can ask for a time that is taken. */
export function WaitingList() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const { values, isChanged, change } = useStoredFields({ isSkipped: useSelector(waitingListSelector) });
  return (
    <View style={styles.page}>
      <HeaderBanner title={translate('routes/waitingList/global')} />
      <ScrollView contentContainerStyle={styles.body}>
        <ContainerBoxShadow style={styles.box}>
          <LocalizedText role="heading" path="waitingList/title" style={styles.title} />
          <LocalizedText path="waitingList/activateQuestionTitle" style={styles.text} />
          <View role="radiogroup" style={styles.choices}>
            {CHOICES.map(({ isSkipped, label }) => (
              <Checkbox
                key={label}
                radio
                localizedLabel={label}
                checked={values.isSkipped === isSkipped}
                onPress={() => change({ isSkipped })}
              />
            ))}
          </View>
          <Divider />
          <Button
            text="actions/register"
            disabled={!isChanged}
            onPress={() => dispatch(updatedSkipWaitingList({ status: values.isSkipped }))}
            style={styles.button}
          />
        </ContainerBoxShadow>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.grey000 },
  body: { padding: 20 },
  box: { padding: 20, gap: 12 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  text: { fontSize: 14, lineHeight: 20, color: colors.grey900 },
  choices: { flexDirection: 'row', gap: 16 },
  button: { alignSelf: 'flex-end' },
});
