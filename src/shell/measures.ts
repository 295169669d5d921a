/*
 * Chooses the left panel's width: the large one needs a large screen and a system other than iOS.
 */
import { UI } from '../components/theme/ui';
import { getIsLargeScreen } from '../core/globalUI/state';
import { systemName } from '../platform/system';
import type { State } from './rootReducer';

export const getLeftPanelWidth = (state: State): number =>
  systemName !== 'ios' && getIsLargeScreen(state) ? UI.leftPanelLargeWidth : UI.leftPanelWidth;
