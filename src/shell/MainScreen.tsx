/*
 * Shows the screen of the current module tab, with a discreet indicator while its code is loading.
 */
import { Suspense } from 'react';
import { useSelector } from 'react-redux';
import { ActivityIndicator } from '../components/indicators/ActivityIndicator';
import { colors } from '../components/theme/colors';
import { currentModuleTab } from '../core/business/selectors';
import { moduleScreens } from './moduleScreens';

export function MainScreen() {
  // A tab without an entry in moduleScreens draws nothing at all.
  const Screen = moduleScreens[useSelector(currentModuleTab)];
  return Screen ? (
    <Suspense fallback={<ActivityIndicator discrete color={colors.green500} />}>
      <Screen />
    </Suspense>
  ) : null;
}
