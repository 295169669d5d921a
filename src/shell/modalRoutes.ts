import type { AnyComponent } from '../core/globalUI/records';
import { lazyComponent } from '../core/lazyComponent';

/** The screens that open above the main screen, by the name under which they are asked for; one line each. */
export const modalRoutes: Readonly<Record<string, AnyComponent>> = {
  LanguageSelector: lazyComponent(() => import('../auth/LanguageSelector'), 'LanguageSelector'),
  ComponentGallery: lazyComponent(() => import('../gallery/ComponentGallery'), 'ComponentGallery'),
};
