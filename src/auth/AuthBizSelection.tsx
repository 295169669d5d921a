import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../components/buttons/Link';
import { LocalizedText } from '../components/LocalizedText';
import { withRelooking } from '../components/relooking';
import { colors, UI } from '../components/theme';
import { userSelectBusiness } from '../core/business/actions';
import { currentPromptHasChanged, isOnline } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { signOutPrompt } from './leavingPrompts';
import { SignInLayout } from './SignInLayout';
import { userRequestedUnauth } from './state';

/** Lists the salons of a professional who may open several. */
export const AuthBizSelection = withRelooking()(function AuthBizSelection() {
  const dispatch = useDispatch();
  const businesses = useSelector(({ auth }: State) => auth.availableBusinessName);
  const online = useSelector(isOnline);
  const signOut = () => dispatch(currentPromptHasChanged(signOutPrompt(online, () => dispatch(userRequestedUnauth()))));

  return (
    <SignInLayout>
      <LocalizedText path="auth/welcome" role="heading" style={styles.title} />
      <LocalizedText path="auth/selectBusiness" style={styles.subtitle} />
      <View style={styles.businesses}>
        {businesses?.map(({ businessId, businessName }) => (
          <Link
            key={businessId}
            rawText={businessName}
            onPress={() => dispatch(userSelectBusiness(businessId))}
            style={styles.business}
            textStyle={styles.businessText}
          />
        ))}
      </View>
      <Link text="auth/link/logout" onPress={signOut} style={styles.signOut} />
    </SignInLayout>
  );
});

const styles = StyleSheet.create({
  signOut: { alignSelf: 'center' },
  title: { fontSize: 24, fontWeight: UI.fontWeights.bold, color: colors.grey900, marginBottom: 8 },
  subtitle: { fontSize: 16, color: colors.grey800, marginBottom: 24 },
  businesses: { gap: 12, marginBottom: 24 },
  business: {
    minHeight: 56,
    paddingHorizontal: 20,
    justifyContent: 'center',
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
    borderRadius: 6,
  },
  businessText: {
    fontSize: 16,
    textDecorationLine: 'none',
    fontWeight: UI.fontWeights.semiBold,
    color: colors.grey900,
  },
});
