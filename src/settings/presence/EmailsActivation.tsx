import { ScrollView, StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Checkbox } from '../../components/Checkbox';
import { InputsRow } from '../../components/inputs/InputsRow';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { colors } from '../../components/theme';
import { currentBusiness, getSkipMailAfterVeventCreation } from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { emailsNotificationsToggle } from './actions';

const TEXTS = 'admin/smsAndEmails/emailsNotifications';
const ONLINE = 4;

/** Whether customers get a mail when the salon itself books, moves or cancels their visit. */
export function EmailsActivation() {
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId) ?? '';
  const isOnline = useSelector((state: State) => currentBusiness(state)?.bvStatus === ONLINE);
  // Nothing stored means that no mail is sent.
  const isChecked = useSelector(getSkipMailAfterVeventCreation) === false && isOnline;
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <ContainerBoxShadow style={styles.box}>
        <LocalizedText path={`${TEXTS}/description`} style={styles.text} />
        {!isOnline && <LocalizedText path={`${TEXTS}/information`} style={styles.text} />}
        <InputsRow label={`${TEXTS}/activation`} wrapperStyle={styles.row} inputsStyle={styles.input}>
          <Checkbox
            localizedLabel={`${TEXTS}/checkbox`}
            checked={isChecked}
            disabled={!isOnline}
            onPress={() => dispatch(emailsNotificationsToggle({ businessId, toggle: isChecked }))}
          />
        </InputsRow>
      </ContainerBoxShadow>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { padding: 20 },
  box: { padding: 20, gap: 16 },
  row: { marginBottom: 0 },
  input: { flexShrink: 1 },
  text: { fontSize: 14, lineHeight: 20, color: colors.grey900 },
});
