import type { TPESettings } from '../../../core/business/records';

/** What the salon chooses about its card terminals. */
export interface TerminalChoice {
  /** Our readers, other terminals, or both. */
  readonly readerUsed: 'stripe' | 'other' | 'multi';
  /** Null where our readers aren't used. */
  readonly printMerchantReceipt: boolean | null;
  readonly hasTips: boolean;
}

/** A salon that has never chosen sees what is usual. */
export function shownSettings({ readerUsed, printMerchantReceipt, hasTips = false }: TPESettings = {}): TerminalChoice {
  if (readerUsed === 'other') return { readerUsed, printMerchantReceipt: null, hasTips };
  return {
    readerUsed: readerUsed === 'stripe' ? 'stripe' : 'multi',
    printMerchantReceipt: printMerchantReceipt ?? true,
    hasTips,
  };
}

export const chosenReader = (
  readerUsed: TerminalChoice['readerUsed'],
  printMerchantReceipt: boolean | null,
): Pick<TerminalChoice, 'readerUsed' | 'printMerchantReceipt'> => ({
  readerUsed,
  printMerchantReceipt: readerUsed === 'other' ? null : (printMerchantReceipt ?? true),
});

/** What is only shown as usual can be saved at once. */
export const isStored = (choice: TerminalChoice, stored: TPESettings = {}): boolean =>
  choice.readerUsed === stored.readerUsed &&
  choice.printMerchantReceipt === (stored.printMerchantReceipt ?? null) &&
  choice.hasTips === (stored.hasTips ?? false);
