import { ScrollView, StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { useReservedWords } from '../../catalogue/useReservedWords';
import { Checkbox } from '../../components/Checkbox';
import { useRefusal } from '../../components/forms/useRefusal';
import { useStoredFields } from '../../components/forms/useStoredFields';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { colors, UI } from '../../components/theme';
import { userUpdatedCovidMessage } from '../../core/business/actions';
import { businessCovidMessage } from '../../core/business/selectors';
import { SavingBar } from '../SavingBar';
import { PublicText } from './PublicText';

const MAX_LENGTH = 400;

/** What customers read when they have chosen the time of their visit online. */
export function CovidMessage() {
  const dispatch = useDispatch();
  const stored = useSelector(businessCovidMessage) ?? '';
  const { values, isChanged, change } = useStoredFields({ message: stored, isActive: stored !== '' });
  const { message, isActive } = values;
  const { error, refuses } = useRefusal(isActive && !message && 'MISSING_MESSAGE_ERROR');
  const { wordingErrorOf, areAccepted } = useReservedWords({ message });
  const save = () => {
    if (refuses() || !areAccepted()) return;
    dispatch(userUpdatedCovidMessage({ covidMessage: isActive ? message : null }));
  };
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <ErrorMessage error={error} text={`covidMessage/errors/${error}`} />
      <ContainerBoxShadow style={styles.box}>
        <SavingBar text="covidMessage/info2" isChanged={isChanged} onSubmit={save} />
        <LocalizedText path="covidMessage/isActiveStatus" style={styles.title} />
        <Checkbox
          localizedLabel="covidMessage/isActive2"
          checked={isActive}
          onPress={() => change({ isActive: !isActive, message: '' })}
        />
        {isActive && (
          <PublicText
            label="covidMessage/message2"
            limit={MAX_LENGTH}
            value={message}
            wordingError={wordingErrorOf('message')}
            onChange={(typed) => change({ message: typed })}
          />
        )}
      </ContainerBoxShadow>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { padding: 20, gap: 16 },
  box: { padding: 20, gap: 12 },
  title: { fontSize: 13, fontWeight: UI.fontWeights.bold, color: colors.grey900 },
});
