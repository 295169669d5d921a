import { lazyComponent } from '../../core/lazyComponent';
import type { RouteEntry } from './routeEntry';

const ComponentGallery = lazyComponent(() => import('../../gallery/ComponentGallery'), 'ComponentGallery');

/** Without a route value: no access code restricts the gallery. */
export const gallerySection: RouteEntry = {
  localizedTitle: 'gallery/title',
  children: [{ localizedTitle: 'gallery/title', component: ComponentGallery }],
};
