import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { useReservedWords } from '../../catalogue/useReservedWords';
import { Button } from '../../components/buttons/Button';
import { Link } from '../../components/buttons/Link';
import { useStoredFields } from '../../components/forms/useStoredFields';
import { Icon } from '../../components/Icon';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { Hr } from '../../components/layout/Hr';
import { Message } from '../../components/messages/Message';
import { colors, UI } from '../../components/theme';
import { getPendingDescriptionRequest, userResquestDescriptionValidation } from '../../core/business/actions';
import type { Business } from '../../core/business/records';
import { currentBusiness } from '../../core/business/selectors';
import { publicPageOfBusiness } from '../../core/publicPages';
import type { State } from '../../core/store/state';
import { asList } from '../../helpers/lists';
import { openAddress } from '../../platform/links';
import { PublicText } from './PublicText';

const MAX_LENGTH = 1600;

const textOf = (description: Business['description']): string =>
  typeof description === 'object' ? asList(description.text).join('\n') : (description ?? '');

/** What the salon says about itself on its public page. */
export const BusinessDescription = () => (
  <ScrollView contentContainerStyle={styles.page}>
    <ContainerBoxShadow style={styles.box}>
      <BusinessDescriptionHeaderPage />
      <Hr />
      <BusinessDescriptionForm />
    </ContainerBoxShadow>
  </ScrollView>
);

function BusinessDescriptionHeaderPage() {
  const publicPage = useSelector(publicPageOfBusiness);
  return (
    <View style={styles.header}>
      <LocalizedText role="heading" path="businessDescription/pageTitle" style={styles.title} />
      <LocalizedText path="businessDescription/pageSubtitle" style={styles.subtitle} />
      <LocalizedText path="businessDescription/pageDescription1" style={styles.text} />
      <LocalizedText path="businessDescription/pageDescription2" style={styles.text} />
      {publicPage && (
        <View style={styles.link}>
          <Icon name="open-outline" size={18} color={colors.grey900} />
          <Link text="accMenu/seeMyPage" onPress={() => openAddress(publicPage)} />
        </View>
      )}
    </View>
  );
}

function BusinessDescriptionForm() {
  const dispatch = useDispatch();
  const live = useSelector((state: State) => textOf(currentBusiness(state)?.description));
  const pending = useSelector((state: State) => currentBusiness(state)?.pendingDescriptionRequest);
  const isLoading = useSelector((state: State) => currentBusiness(state)?.pendingDescriptionRequestLoading ?? false);
  const { values, isChanged, change } = useStoredFields({ description: pending ?? live });
  const { wordingErrorOf, areAccepted } = useReservedWords(values);
  // Another live text means that the moderators have answered.
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever the live text changes
  useEffect(() => {
    dispatch(getPendingDescriptionRequest());
  }, [dispatch, live]);

  const isLimited = Math.max(live.length, pending?.length ?? 0) <= MAX_LENGTH;
  return (
    <>
      {isLoading && <ActivityIndicator discrete inline color={colors.green500} />}
      {pending !== undefined && <Message localizedText="businessDescription/pendingMessage" />}
      <PublicText
        label="businessDescription/form/label"
        limit={isLimited ? MAX_LENGTH : undefined}
        value={values.description}
        wordingError={wordingErrorOf('description')}
        onChange={(description) => change({ description })}
      />
      <Button
        text="actions/submit"
        disabled={!isChanged || isLoading}
        onPress={() => {
          if (areAccepted()) dispatch(userResquestDescriptionValidation(values));
        }}
        style={styles.button}
      />
    </>
  );
}

const styles = StyleSheet.create({
  page: { padding: 20 },
  box: { padding: 20, gap: 16 },
  header: { gap: 4 },
  title: { fontSize: 18, lineHeight: 24, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  subtitle: { marginBottom: 8, fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.bold, color: colors.grey900 },
  text: { fontSize: 14, lineHeight: 20, color: colors.grey900 },
  link: { flexDirection: 'row', alignItems: 'center' },
  button: { alignSelf: 'flex-end' },
});
