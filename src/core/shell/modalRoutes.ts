import { lazy } from 'react';
import type { AnyComponent } from '../globalUI/records';

/** The screens that open above the main screen, by the name under which they are asked for; one line each. */
export const modalRoutes: Readonly<Record<string, AnyComponent>> = {
  LanguageSelector: lazy(() =>
    import('../../auth/LanguageSelector').then((module) => ({ default: module.LanguageSelector })),
  ),
  ComponentGallery: lazy(() =>
    import('../../gallery/ComponentGallery').then((module) => ({ default: module.ComponentGallery })),
  ),
};
