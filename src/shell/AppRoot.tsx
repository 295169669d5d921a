import { type ReactNode, Suspense, useDeferredValue, useEffect, useRef } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { AuthForm } from '../auth/AuthForm';
import { LoadingFailure } from '../auth/LoadingFailure';
import { businessesOf } from '../auth/state';
import { CenteredNotice } from '../components/CenteredNotice';
import { FailureBoundary } from '../components/FailureBoundary';
import { AppLoader } from '../components/indicators/AppLoader';
import { DropdownWrapper } from '../components/layers/DropdownWrapper';
import { Prompt } from '../components/layers/Prompt';
import { Toasts } from '../components/layers/Toasts';
import { colors } from '../components/theme/colors';
import { minutesOffline } from '../core/connection/minutesOffline';
import { env } from '../core/environment';
import { appHasLoaded, isOnline, screenSizeChanged } from '../core/globalUI/state';
import { lazyComponent } from '../core/lazyComponent';
import { loadSalonCode } from '../core/salonCode';
import type { State } from '../core/store/state';
import { startPlace } from '../gallery/storyAddress';
import { loadSalonTexts, useIsInitialised } from '../i18n/translation';
import { AutoTimeSettingGate } from './AutoTimeSettingGate';
import { promptAttachments, promptContents } from './promptContents';
import { MaintenanceScreen } from './remoteControl/MaintenanceScreen';
import { RemoteControlGate } from './remoteControl/RemoteControlGate';
import { AppUpdates } from './updates/AppUpdates';

const AuthBizSelection = lazyComponent(() => import('../auth/AuthBizSelection'), 'AuthBizSelection');
const SignedInLayers = lazyComponent(() => import('./SignedInLayers'), 'SignedInLayers');
const ComponentGallery = lazyComponent(async () => {
  const [gallery] = await Promise.all([import('../gallery/ComponentGallery'), loadSalonTexts()]);
  return gallery;
}, 'ComponentGallery');
const MainScreen = lazyComponent(async () => {
  const [shell, { landingScreen }] = await Promise.all([import('./MainScreen'), import('./moduleScreens')]);
  await landingScreen.preload();
  return shell;
}, 'MainScreen');

const AFTER_THE_SIGN_IN_FORM = 1000;

/** What fills the screen, by how far the start and the sign-in have come. */
function Content() {
  const { isDefined, currentPro, availableBusinessName, chosenBusiness, failedLoading } = useSelector(
    ({ auth }: State) => auth,
  );
  const hasLoaded = useSelector(appHasLoaded);
  // Deferred, the main screen is drawn in short steps, and is shown when it is complete.
  const isReady = useDeferredValue(hasLoaded) && hasLoaded;
  const online = useSelector(isOnline);
  // A device can have a network that does not lead to the database.
  const cannotLoad = useSelector(minutesOffline) !== undefined && currentPro;
  const isChoosing = !chosenBusiness && availableBusinessName && businessesOf(currentPro).length > 1;
  if (isChoosing) return <AuthBizSelection />;
  if (isDefined && currentPro && isReady) return <MainScreen />;
  if (!online || cannotLoad) return <CenteredNotice title="ui/offlineError" subtitle="ui/offlineErrorSubtitle" />;
  if (isDefined && !currentPro) return <AuthForm />;
  if (failedLoading) return <LoadingFailure {...failedLoading} />;
  return <AppLoader authIsDefined={isDefined} />;
}

/** An address that names a story shows it at once, in the environment that has the gallery. */
const StartContent = () => (env.display_component_gallery && startPlace() ? <ComponentGallery /> : <Content />);

const AFTER_DRAWING = 100;

/** While a form covers it, nothing of the main screen is read out or reached by the keyboard. */
function BelowForms({ children }: { children: ReactNode }) {
  const view = useRef<View>(null);
  // The search for customers covers nothing: the screen that it opens can take the focus at once.
  const isCovered = useSelector(
    ({ globalUI: { currentRoute } }: State) => currentRoute !== null && currentRoute.name !== 'AutocompleteHack',
  );
  useEffect(() => {
    const element: unknown = view.current;
    if (!(element instanceof HTMLElement)) return;
    if (!isCovered) {
      element.inert = false;
      return;
    }
    // The browser goes through all that is below: the form is drawn first.
    const covering = setTimeout(() => {
      element.inert = true;
    }, AFTER_DRAWING);
    return () => clearTimeout(covering);
  }, [isCovered]);
  return (
    <View ref={view} style={styles.content}>
      {children}
    </View>
  );
}

/** The root of the screen: the content, and above it the layers in which everything else opens. */
export function AppRoot() {
  const dispatch = useDispatch();
  const textsAreReady = useIsInitialised();
  const isSignedIn = useSelector(({ auth }: State) => Boolean(auth.currentPro));
  const isDefined = useSelector(({ auth }: State) => auth.isDefined);
  useEffect(() => {
    if (!isDefined) return;
    // While somebody signs in, chooses a salon and waits for its data, there is time for the code.
    const loading = setTimeout(() => loadSalonCode().catch(console.warn), isSignedIn ? 0 : AFTER_THE_SIGN_IN_FORM);
    if (isSignedIn) MainScreen.preload().catch(console.warn);
    return () => clearTimeout(loading);
  }, [isDefined, isSignedIn]);
  if (!textsAreReady) return <AppLoader />;
  const reportSize = ({ nativeEvent: { layout } }: LayoutChangeEvent) => dispatch(screenSizeChanged(layout));
  return (
    <View style={styles.root} onLayout={reportSize}>
      <RemoteControlGate>
        <AutoTimeSettingGate>
          <FailureBoundary>
            <BelowForms>
              <Suspense fallback={<AppLoader authIsDefined />}>
                <StartContent />
              </Suspense>
            </BelowForms>
            <DropdownWrapper />
            <Prompt contents={promptContents} attachments={promptAttachments} />
            <Suspense>{isSignedIn && <SignedInLayers />}</Suspense>
          </FailureBoundary>
          <Toasts />
          <MaintenanceScreen />
          <AppUpdates />
        </AutoTimeSettingGate>
      </RemoteControlGate>
    </View>
  );
}

const styles = StyleSheet.create({
  root: { flex: 1, backgroundColor: colors.white },
  content: { flex: 1 },
});
