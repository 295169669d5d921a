import type { PromptRecord } from '../core/globalUI/records';

interface Leaving {
  /** What is asked, and what is said when there is no connection to leave with. */
  readonly question: string;
  readonly offline: string;
  readonly confirm: string;
  readonly onConfirm: () => void;
}

/** Asks before the professional leaves; without a connection there would be no way back in. */
const leavingPrompt = (isOnline: boolean, { question, offline, confirm, onConfirm }: Leaving): PromptRecord =>
  isOnline
    ? {
        localizedText: question,
        actions: [{ localizedText: 'actions/cancel' }, { localizedText: confirm, onPress: onConfirm }],
      }
    : { localizedText: offline };

export const signOutPrompt = (isOnline: boolean, onConfirm: () => void): PromptRecord =>
  leavingPrompt(isOnline, {
    question: 'auth/prompt/confirmLogout',
    offline: 'auth/prompt/noOfflineLogout',
    confirm: 'auth/button/logout',
    onConfirm,
  });

export const changeBusinessPrompt = (isOnline: boolean, onConfirm: () => void): PromptRecord =>
  leavingPrompt(isOnline, {
    question: 'auth/prompt/confirmChangeBusiness',
    offline: 'auth/prompt/noOfflineChangeBusiness',
    confirm: 'auth/button/changeBusiness',
    onConfirm,
  });
