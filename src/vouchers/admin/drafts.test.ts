import { expect, it, vi } from 'vitest';
import { changedFields } from '../../helpers/changedFields';
import { CARD_TEMPLATES } from './cardTemplates';
import { cureOf, draftOfCure, haveOtherServices, problemsOfCure } from './cureDraft';
import { draftOfProgram, problemsOfProgram, programOf, withDiscountType, withType } from './programDraft';
import {
  draftOfVoucher,
  problemsOfVoucher,
  toggledOnline,
  toggledTemplate,
  toggledVariable,
  voucherOf,
} from './voucherDraft';

vi.mock('../../core/environment', () => ({ env: {} }));

it('a new loyalty card counts visits, gives a discount at once and has no end', () => {
  expect(programOf({ ...draftOfProgram(), name: 'Card' })).toEqual({
    name: 'Card',
    color: null,
    type: 'visits',
    mustSubscribe: true,
    price: 0,
    validity: { expires: false },
    restrict: null,
    collects: { condition: 1, points: 1 },
    reward: { condition: 10, type: 'discount', discountType: 'percent', amount: 10, applyImmediately: true },
  });
});

it('visits become euros and back, and a discount changes its unit', () => {
  const card = { ...draftOfProgram(), condition: 3 };
  const byAmount = withType(card, 'amountSpent');
  expect(byAmount.condition).toBe(300);
  expect(withType({ ...byAmount, condition: 1050 }, 'visits').condition).toBe(11);
  const inEuros = withDiscountType(card, 'amount');
  expect(inEuros.amount).toBe(1000);
  expect(withDiscountType(inEuros, 'amount')).toBe(inEuros);
  expect(withDiscountType({ ...inEuros, amount: 15_000 }, 'percent').amount).toBe(100);
});

it('a card with a gift of its own gives subscribers the discount that the form shows', () => {
  const card = { ...draftOfProgram(), name: 'Card', rewardType: 'custom', gift: '', condition: 0 } as const;
  expect(problemsOfProgram(card)).toEqual([
    'loyaltyPrograms/errors/missingRewardName',
    'loyaltyPrograms/errors/invalidCollects',
  ]);
  const subscription = withType(card, 'subscription');
  expect(problemsOfProgram(subscription)).toEqual([]);
  expect(programOf(subscription)).toMatchObject({ collects: null, reward: { type: 'discount', amount: 10 } });
});

it('a form that is saved as it was opened changes nothing', () => {
  const program = programOf({ ...draftOfProgram(), name: 'Card', expires: true, duration: 1, unit: 'years' });
  expect(changedFields(program, programOf(draftOfProgram(program)))).toEqual({});
  const withoutReward = programOf({ ...draftOfProgram(), name: 'Card', cost: 0, amount: 0 });
  expect(changedFields(withoutReward, programOf(draftOfProgram(withoutReward)))).toEqual({});
  const voucher = voucherOf({ ...draftOfVoucher(), name: 'Voucher', defaultAmount: 5000, duration: 1 });
  expect(voucher.validity).toEqual({ expires: true, duration: 1, unit: 'month' });
  expect(changedFields(voucher, voucherOf(draftOfVoucher(voucher)))).toEqual({});
  const cure = cureOf({ ...draftOfCure(), name: 'Package', price: 100, quantity: 5, services: ['a'], expires: false });
  expect(cure.validity).toBeNull();
  expect(changedFields(cure, cureOf(draftOfCure(cure)))).toEqual({});
});

it('what would have expired when it is sold is not saved', () => {
  const ended = ['emittedCures/errorExtends'];
  expect(problemsOfProgram({ ...draftOfProgram(), name: 'Card', expires: true, duration: 0 })).toEqual(ended);
  expect(problemsOfVoucher({ ...draftOfVoucher(), name: 'Voucher', defaultAmount: 1, duration: null })).toEqual(ended);
  const cure = { ...draftOfCure(), name: 'Package', price: 1, quantity: 1, services: ['a'], duration: 0 };
  expect(problemsOfCure(cure)).toEqual(ended);
  expect(problemsOfCure({ ...cure, expires: false })).toEqual([]);
});

it('a voucher for a free amount has none of its own, and is offered with at least one drawing', () => {
  const voucher = { ...draftOfVoucher(), defaultAmount: 5000 };
  const free = toggledVariable(toggledOnline(voucher));
  expect(free).toMatchObject({ onlinePurchasable: true, isVariableAmount: true, defaultAmount: null });
  expect(toggledOnline(free)).toMatchObject({ onlinePurchasable: false, isVariableAmount: false });
  const [first = '', second = ''] = CARD_TEMPLATES;
  expect(toggledTemplate(voucher, first).variant).toEqual(CARD_TEMPLATES.slice(1));
  const one = { ...voucher, variant: [second] };
  expect(toggledTemplate(one, second)).toBe(one);
  expect(toggledTemplate(one, first).variant).toEqual([first, second]);
});

it('services that were taken out and chosen again are the same', () => {
  const cure = { services: { a: true, b: true } } as const;
  expect(haveOtherServices(cure, cureOf({ ...draftOfCure(), services: ['b', 'a'] }))).toBe(false);
  expect(haveOtherServices(cure, cureOf({ ...draftOfCure(), services: ['b', 'c'] }))).toBe(true);
});
