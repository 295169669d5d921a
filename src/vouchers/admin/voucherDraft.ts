import type { GiftVoucher } from '../giftVouchers';
import { CARD_TEMPLATES } from './cardTemplates';
import { storedValidity, type TypedValidity, typedValidity } from './ValidityFields';

/** A gift voucher as its form holds it. */
export interface VoucherDraft extends TypedValidity {
  readonly name: string;
  readonly title: string;
  readonly color: string | null;
  /** Cents. */
  readonly defaultAmount: number | null;
  readonly isVariableAmount: boolean;
  readonly restrict: GiftVoucher['restrict'];
  readonly onlinePurchasable: boolean;
  /** The drawings among which customers choose online. */
  readonly variant: readonly string[];
}

export const draftOfVoucher = (stored?: GiftVoucher): VoucherDraft => ({
  name: stored?.name || '',
  title: stored?.title || '',
  color: stored?.color || null,
  defaultAmount: stored?.defaultAmount || null,
  isVariableAmount: stored?.isVariableAmount || false,
  ...typedValidity(stored?.validity),
  restrict: stored ? stored.restrict : 'none',
  onlinePurchasable: stored?.onlinePurchasable || false,
  variant: stored?.variant ?? CARD_TEMPLATES,
});

export const toggledOnline = (draft: VoucherDraft): VoucherDraft => ({
  ...draft,
  onlinePurchasable: !draft.onlinePurchasable,
  isVariableAmount: false,
});

export const toggledVariable = (draft: VoucherDraft): VoucherDraft => ({
  ...draft,
  isVariableAmount: !draft.isVariableAmount,
  defaultAmount: null,
});

/** One drawing always remains. The others keep their order. */
export function toggledTemplate(draft: VoucherDraft, template: string): VoucherDraft {
  const { variant } = draft;
  if (variant.length === 1 && variant.includes(template)) return draft;
  const isKept = (each: string) => variant.includes(each) !== (each === template);
  return { ...draft, variant: CARD_TEMPLATES.filter(isKept) };
}

export const problemsOfVoucher = ({ name, defaultAmount, isVariableAmount, duration }: VoucherDraft) =>
  [
    !name && 'giftVouchers/errors/missingName',
    !defaultAmount && !isVariableAmount && 'giftVouchers/errors/missingValue',
    !duration && 'emittedCures/errorExtends',
  ].filter((problem) => problem !== false);

export const voucherOf = ({ duration, unit, ...fields }: VoucherDraft): GiftVoucher => ({
  ...fields,
  validity: { expires: true, ...storedValidity({ duration, unit }) },
  vatRate: 0,
});
