import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../components/buttons/Link';
import { noOutline } from '../components/inputs/fieldStyles';
import { withRelooking } from '../components/relooking';
import { SimpleSelect } from '../components/selects/SimpleSelect';
import type { State } from '../core/store/state';
import { isLanguage } from '../i18n/languages';
import { getLanguage, userSelectedLanguage } from '../i18n/locale';
import { LoginForm } from './LoginForm';
import { languages } from './languages';
import { PasswordForgottenForm } from './PasswordForgottenForm';
import { SignInLayout } from './SignInLayout';
import { userChangedAuthTab } from './state';

const LINKS = {
  LOGIN: 'auth/link/login',
  SIGNUP: 'auth/link/signup',
  PASSWORD_FORGOTTEN: 'auth/link/passwordForgotten',
} as const;

type Tab = keyof typeof LINKS;

const TABS: readonly Tab[] = ['LOGIN', 'SIGNUP', 'PASSWORD_FORGOTTEN'];

/** The sign-in card, with the choice of the language beside it. */
export const AuthForm = withRelooking()(function AuthForm() {
  const dispatch = useDispatch();
  const language = useSelector(getLanguage);
  const isAuthenticating = useSelector(({ auth }: State) => auth.authenticating || Boolean(auth.creatingProfile));
  const [tab, setTab] = useState<Tab>('LOGIN');
  const [isSendingEmail, setIsSendingEmail] = useState(false);
  const card = useRef<View>(null);

  const open = (opened: Tab) => {
    setTab(opened);
    dispatch(userChangedAuthTab());
    // The pressed link goes away: from here the Tab key leads into the form.
    card.current?.focus();
  };

  return (
    <SignInLayout
      aside={
        <SimpleSelect
          items={languages}
          selectedItem={language}
          onSelect={(chosen) => isLanguage(chosen) && dispatch(userSelectedLanguage({ language: chosen }))}
        />
      }
    >
      <View ref={card} tabIndex={-1} style={noOutline}>
        {tab === 'PASSWORD_FORGOTTEN' ? (
          <PasswordForgottenForm onPendingChanged={setIsSendingEmail} />
        ) : (
          <LoginForm isSignUp={tab === 'SIGNUP'} />
        )}
        <View style={styles.links}>
          {!isAuthenticating &&
            !isSendingEmail &&
            TABS.filter((other) => other !== tab).map((other) => (
              <Link key={other} text={LINKS[other]} onPress={() => open(other)} style={styles.link} />
            ))}
        </View>
      </View>
    </SignInLayout>
  );
});

const LINK_HEIGHT = 50;

const styles = StyleSheet.create({
  // Nothing moves while the links are away.
  links: { height: 2 * LINK_HEIGHT, marginTop: 16, alignItems: 'center' },
  link: { height: LINK_HEIGHT },
});
