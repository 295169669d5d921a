/*
 * Describes the part of the store that belongs to the interface as a whole: the open tab, route,
 * dropdown and prompt, and the state of the device and connection. `GlobalUI` ties the other types
 * together. Components are held in the state itself with their properties, while a main route is
 * held by name. Prompts wait in a queue beside the one that is shown, and each of their buttons
 * pairs its texts with one of three ways of closing.
 */
import type { DateTime } from 'luxon';
import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { AccessCodeGateProps } from '../../auth/accessCodes/AccessCodeGate';
import type { RestrictedAction } from '../../auth/accessCodes/records';
import type { ScanFlow } from '../../catalogue/scanning/BarcodeScanner';
import type { Action } from '../store/action';

/** A component held in the store with the properties it will be drawn with; who puts it there knows its type. */
// biome-ignore lint/suspicious/noExplicitAny: the store holds components of every kind side by side
export type AnyComponent = ComponentType<any>;

export type ModuleTab = 'CALENDAR' | 'POS' | 'POS_UPSELL' | 'ADMIN_MENU' | 'CUSTOMERS_ADMIN';

/**
 * Without an annotation these constants keep their literal types, so each can be used where a
 * `ModuleTab` is expected.
 */
export const CALENDAR_MODULE = 'CALENDAR';
export const POS_MODULE = 'POS';
export const POS_UPSELL = 'POS_UPSELL';
export const ADMIN_MENU = 'ADMIN_MENU';
export const CUSTOMERS_ADMIN = 'CUSTOMERS_ADMIN';

/**
 * The index signature lets properties meant for the component travel along with the named ones;
 * they are `unknown` and must be narrowed before use.
 */
export interface DropdownProps {
  readonly skipPositionning?: boolean;
  readonly forceDisplayTop?: boolean;
  readonly forceDisplayRight?: boolean;
  readonly dropdownBackGroundColor?: string;
  readonly noTouchWrap?: boolean;
  readonly [name: string]: unknown;
}

/**
 * The component serves as the identity: toggling with the one that is already open closes it, even
 * when the properties differ.
 */
export interface DropdownRecord {
  readonly component: AnyComponent;
  readonly props?: DropdownProps;
  readonly top?: number;
  readonly bottom?: number;
  readonly left?: number;
  readonly width?: number;
  readonly renderAsDropdown?: boolean;
  readonly onBlur?: () => void;
}

interface PromptLine {
  readonly localizedText?: string;
  readonly localizedArgs?: Record<string, unknown>;
  readonly text?: string;
}

interface PromptButton {
  readonly localizedText?: string;
  readonly localizedTextArgs?: Record<string, unknown>;
  readonly text?: string;
  readonly subLocalizedText?: string;
  readonly subLocalizedTextArgs?: Record<string, unknown>;
  readonly subText?: string;
  readonly testID?: string;
}

/** What is pressed runs when the prompt is gone, unless it says otherwise. */
type PromptHandler =
  | { readonly captureDismiss?: false; readonly dismissAsync?: false; readonly onPress?: () => void }
  | {
      /** Shows a spinner until `done` is called. */
      readonly dismissAsync: true;
      /**
       * Ruled out here so that the two flags can never both be true, and checking one flag tells
       * which arguments `onPress` receives.
       */
      readonly captureDismiss?: false;
      /**
       * The handler must call `done` on failure too, or the spinner stays.
       */
      readonly onPress: (done: () => void) => void;
    }
  | {
      /** Leaves the hiding to `onPress`. */
      readonly captureDismiss: true;
      readonly dismissAsync?: false;
      readonly onPress: (dismiss: () => void, dispatch: (action: Action) => unknown) => void;
    };

/**
 * Texts combined with exactly one of the three handlers. `onPress` may be missing only in the
 * plain one, since the other two wait for it to end the prompt.
 */
export type PromptAction = PromptButton & PromptHandler;

/** Of what a prompt can show below its text, by the field of the prompt that asks for it. */
export interface AttachmentProps {
  readonly camera: { readonly props: ScanFlow };
  readonly accessCode: AccessCodeGateProps;
  readonly accessCodeRelooked: { readonly action: RestrictedAction };
}

export interface PromptRecord {
  readonly globalSpinner?: boolean;
  readonly renderAsDropdown?: boolean;
  readonly component?: AnyComponent;
  readonly componentProps?: Record<string, unknown>;
  readonly customStyle?: StyleProp<ViewStyle>;
  readonly key?: string;
  readonly localizedText?: string;
  readonly localizedArgs?: Record<string, unknown>;
  readonly testID?: string;
  readonly text?: string;
  readonly details?: readonly PromptLine[];
  /**
   * Not the shape of `AttachmentProps['camera']`, which has the flow under `props`; the two access
   * code fields below are taken from there unchanged.
   */
  readonly camera?: { readonly active: boolean; readonly flow: ScanFlow };
  readonly accessCode?: AttachmentProps['accessCode'];
  readonly accessCodeRelooked?: AttachmentProps['accessCodeRelooked'];
  readonly actions?: readonly PromptAction[];
  /** Of a dropdown drawn on the prompt layer. */
  readonly props?: DropdownProps;
  /**
   * Together with `component`, `props`, `renderAsDropdown` and `onBlur`, these repeat the fields
   * of `DropdownRecord`, so such a record fits this type as it stands.
   */
  readonly top?: number;
  readonly bottom?: number;
  readonly left?: number;
  readonly width?: number;
  readonly onBlur?: () => void;
}

export interface RouteRecord {
  readonly name: string;
  readonly props?: Record<string, unknown>;
  readonly accessPath?: string;
  readonly [field: string]: unknown;
}

/** Closes the open route only when it is the named one. */
export interface RouteClearing {
  /**
   * The name reads the other way round: the route closes when it is the one named here. With
   * 'Fee', an open 'POSPayment' stays.
   */
  readonly __clearUnlessPresent: string;
}

/**
 * Unlike `RouteRecord`, it carries the component itself, and `props` must be given, if only as an
 * empty object.
 */
export interface SecondRouteRecord {
  readonly component: AnyComponent;
  readonly props: { readonly dismiss?: () => void; readonly validate?: () => void; readonly [name: string]: unknown };
}

/** An update notice of the application. */
export interface AppUpdate {
  readonly currentVersion?: string;
  readonly isRequired?: boolean;
  readonly isMandatory?: boolean;
  readonly isCodePush?: boolean;
  readonly codePushLabel?: string;
  readonly target?: string;
  readonly showPopup?: boolean;
  readonly description?: string;
  /** The styles come as JSON. */
  readonly descriptionWrapperStyle?: string;
  readonly descriptionTextStyle?: string;
  readonly picture?: string;
  readonly pictureStyle?: string;
  /**
   * Set back to false when a new notice arrives, so putting one off does not silence the next.
   */
  readonly dismissed?: boolean;
  readonly codePushReady?: boolean;
}

export interface GlobalUI {
  readonly screenSize: { readonly width?: number; readonly height?: number };
  readonly currentTime: DateTime;
  /**
   * The time of the first tick of the day, not midnight: after ticks at 09:00 and 23:59 it still
   * reads 09:00.
   */
  readonly today: DateTime;
  readonly currentBusiness: string | null;
  readonly showLeftPanel: boolean;
  readonly leftPanelShouldFloat: boolean;
  readonly currentDropdown: DropdownRecord | null;
  readonly currentRoute: RouteRecord | null;
  readonly currentSecondRoute: SecondRouteRecord | null;
  /**
   * Apart from `promptQueue`: showing the next prompt moves the first of the queue here, and an
   * empty queue leaves this one in place.
   */
  readonly currentPrompt?: PromptRecord | null;
  readonly promptQueue: readonly PromptRecord[];
  readonly connected: boolean;
  /**
   * The start from which the minutes offline are counted; while it is null, no such count is
   * given.
   */
  readonly lostConnectionAt: DateTime | null;
  readonly online?: boolean;
  readonly hasLoaded?: boolean;
  readonly appVersion?: AppUpdate;
  readonly currentAppVersion?: string;
  readonly tab: ModuleTab;
  readonly tabIndex: number;
  /**
   * Belongs to the latest navigation only; one without properties empties it.
   */
  readonly navigateProps: Readonly<Record<string, unknown>>;
  readonly noInternetWarningIsHidden: boolean;
  readonly timeSettingIsAuto: boolean;
  readonly isSafe?: boolean;
}
