import { UI } from '../../components/theme/ui';
import { systemName } from '../../platform/system';
import type { State } from '../store/rootReducer';

export const getIsLargeScreen = ({ globalUI }: State): boolean =>
  (globalUI.screenSize.width ?? 0) >= UI.largeScreenThreshold;

export const getLeftPanelWidth = (state: State): number =>
  systemName !== 'ios' && getIsLargeScreen(state) ? UI.leftPanelLargeWidth : UI.leftPanelWidth;
