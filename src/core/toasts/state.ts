import { createSelector } from '@reduxjs/toolkit';
import { colors } from '../../components/theme/colors';
import { deepEqual } from '../../helpers/deepEqual';
import { removeEmpty } from '../../helpers/records';
import { action, preparedAction } from '../store/action';
import { reducer } from '../store/reducer';

export const ToastsTypes = { success: 'success', error: 'error', info: 'info', default: 'default' } as const;

export type ToastType = keyof typeof ToastsTypes;

export const ToastBackgroundColors: Readonly<Record<ToastType, string>> = {
  success: colors.green500,
  error: colors.red400,
  info: colors.yellow400,
  default: colors.grey300,
};

export const config = { duration: 5000 } as const;

export interface Toast {
  readonly id: string | number;
  /** Translation keys, with the arguments of their texts. Two lines of a title are shown: a longer text is a body. */
  readonly title?: string;
  readonly titleArgs?: Readonly<Record<string, unknown>>;
  readonly body?: string;
  readonly bodyArgs?: Readonly<Record<string, unknown>>;
  /** Milliseconds on screen. */
  readonly duration: number;
  readonly type?: ToastType;
  readonly testID?: string;
}

export const PushToastAction = action<Partial<Toast>>('[TOASTS] PUSH_TOAST');
export const PopToastAction = preparedAction('[TOASTS] POP_TOAST', (id: Toast['id']) => ({ id }));
export const ToastsActions = { PushToast: PushToastAction, PopToast: PopToastAction };

const isSameId = (a: Toast['id'], b: Toast['id']) => String(a) === String(b);

/** Several can come in one millisecond. */
function newId(shown: readonly Toast[]): string {
  const id = `${Date.now()}-${Math.floor(Math.random() * 1001)}`;
  return shown.some((toast) => toast.id === id) ? newId(shown) : id;
}

// Toasts outlive a change of salon and a sign-out: they tell of what was done just before.
export const toasts = reducer<readonly Toast[]>([], (slice) =>
  slice
    .on(PushToastAction, (state, toast) => {
      const pushed = removeEmpty(toast);
      const isShown = state.some(({ id, duration, ...shown }) => deepEqual(removeEmpty(shown), pushed));
      return isShown
        ? state
        : [...state, { ...toast, id: toast.id || newId(state), duration: toast.duration || config.duration }];
    })
    .on(PopToastAction, (state, { id }) => {
      const index = state.findIndex((toast) => isSameId(toast.id, id));
      return index < 0 ? state : state.toSpliced(index, 1);
    }),
);

interface WithToasts {
  readonly toasts: readonly Toast[];
}

const toastsSelector = (state: WithToasts) => state.toasts;
const toastIndexSelector = createSelector(
  [toastsSelector, (_state: WithToasts, { id }: Pick<Toast, 'id'>) => id],
  (all, id) => all.findIndex((toast) => isSameId(toast.id, id)),
);
export const ToastsSelectors = { toasts: toastsSelector, toastIndex: toastIndexSelector };
