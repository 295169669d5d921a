import { UI } from '../../components/theme/ui';
import { systemName } from '../../platform/system';
import { getIsLargeScreen } from '../globalUI/state';
import type { State } from '../store/rootReducer';

export const getLeftPanelWidth = (state: State): number =>
  systemName !== 'ios' && getIsLargeScreen(state) ? UI.leftPanelLargeWidth : UI.leftPanelWidth;
