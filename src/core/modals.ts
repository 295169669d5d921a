import { routeHasChanged } from './globalUI/state';
import type { ModalScreens, ScreenName } from './modalScreens';

type OpensWithoutProps = {
  [Name in ScreenName]: Record<never, never> extends ModalScreens[Name] ? Name : never;
}[ScreenName];

/** Opens a screen above the main screen. The access path is the right that an access code must grant for it. */
export function openModal(name: OpensWithoutProps): ReturnType<typeof routeHasChanged>;
export function openModal<Name extends ScreenName>(
  name: Name,
  props: ModalScreens[Name],
  accessPath?: string,
): ReturnType<typeof routeHasChanged>;
export function openModal(name: ScreenName, props?: Record<string, unknown>, accessPath?: string) {
  return routeHasChanged({ name, ...(props && { props }), ...(accessPath && { accessPath }) });
}

export const closeModal = () => routeHasChanged(null);

/** Closes the open screen only when it is the named one. */
export const closeModalNamed = (name: ScreenName) => routeHasChanged({ __clearUnlessPresent: name });

export interface OfferedScreen {
  /** Fetches its code, so that it is drawn at once. */
  readonly preload?: () => Promise<unknown>;
}

let screens: Readonly<Partial<Record<ScreenName, OfferedScreen>>> = {};

/** Said once at start, by the list that loads the screens. */
export const offerScreens = (offered: typeof screens): void => {
  screens = offered;
};

/** Whether the screen is there: buttons that lead to it appear by themselves. */
export const canOpen = (name: ScreenName): boolean => screens[name] !== undefined;

/** For a screen that will probably be opened next. */
export const preloadScreen = (name: ScreenName): void => {
  screens[name]?.preload?.().catch(console.warn);
};
