import { lazy } from 'react';
import type { RouteEntry } from './routeEntry';

const ComponentGallery = lazy(() =>
  import('../../gallery/ComponentGallery').then((module) => ({ default: module.ComponentGallery })),
);

/** Without a route value: no access code restricts the gallery. */
export const gallerySection: RouteEntry = {
  localizedTitle: 'gallery/title',
  children: [{ localizedTitle: 'gallery/title', component: ComponentGallery }],
};
