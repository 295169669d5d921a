import { env } from '../../core/environment';
import type { RouteEntry } from './routeEntry';

/** Without a route value: no access code restricts the gallery. */
export const gallerySection: RouteEntry = {
  localizedTitle: 'gallery/title',
  when: () => env.display_component_gallery === true,
  children: [{ localizedTitle: 'gallery/title', screen: 'ComponentGallery' }],
};
