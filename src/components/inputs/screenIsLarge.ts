import type { State } from '../../core/store/rootReducer';
import { UI } from '../theme/ui';

/** Follows the size of the window, unlike the theme's `UI.isLargeScreen`. */
export const screenIsLarge = ({ globalUI }: State): boolean =>
  (globalUI.screenSize.width ?? 0) >= UI.largeScreenThreshold;
