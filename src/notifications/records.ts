interface Written<Type extends string, Payload = undefined> {
  readonly type: Type;
  readonly payload?: Payload;
}

type Content =
  | Written<'review', { readonly totalCount?: number; readonly expiringCount?: number }>
  | Written<'global', { readonly text?: string }>
  | Written<'appUpdate', { readonly text?: string; readonly url?: string }>
  | Written<'descriptionNeeded'>
  | Written<'deferredPaymentReminder', { readonly text?: string; readonly deferredPayments?: string }>;

/** What the bell tells the people of a salon. */
export type BusinessNotification = Content & {
  readonly createdAt?: number;
  /** The professionals who have seen it. */
  readonly readBy?: Readonly<Record<string, boolean>>;
  /** For which versions of the application it is meant, by system; for all of them when it is missing. */
  readonly target?: Readonly<Record<string, string>>;
  readonly reviews?: unknown;
};

export type BusinessNotifications = Readonly<Record<string, BusinessNotification>>;

export const NOTIFICATION_TYPES: readonly unknown[] = [
  'review',
  'global',
  'appUpdate',
  'descriptionNeeded',
  'deferredPaymentReminder',
] satisfies Content['type'][];
