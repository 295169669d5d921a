import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';

/** The salon's own website, which is set up elsewhere. */
interface BusinessWebsites {
  /** The sites; only whether there are any counts. */
  readonly children?: unknown;
  /** One is being set up. */
  readonly isOnboarding?: boolean;
}

export const businessWebsitesHaveChanged = action<{ websites: BusinessWebsites | null }>('BUSINESS_WEBSITES');

export const businessWebsites = reducer<BusinessWebsites>({}, (slice) =>
  slice.on(businessWebsitesHaveChanged, (_state, { websites }) => websites ?? {}),
);

export const hasBusinessWebsite = (state: State): boolean => Boolean(state.businessWebsites.children);
export const isOnboardingWhiteLabelWebsite = (state: State): boolean => Boolean(state.businessWebsites.isOnboarding);
