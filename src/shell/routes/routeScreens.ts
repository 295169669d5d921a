import type { AnyComponent } from '../../core/globalUI/records';
import { lazyComponent } from '../../core/lazyComponent';

/** The screens that menu entries name, one line each. */
export const routeScreens = {
  ComponentGallery: lazyComponent(() => import('../../gallery/ComponentGallery'), 'ComponentGallery'),
} satisfies Readonly<Record<string, AnyComponent>>;

/** The headers of periods that entries or sections name, one line each. */
export const routeManagers = {} satisfies Readonly<Record<string, AnyComponent>>;

export type RouteScreen = keyof typeof routeScreens;
export type RouteManager = keyof typeof routeManagers;
