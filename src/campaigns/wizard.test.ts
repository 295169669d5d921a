import { expect, it } from 'vitest';
import { initialPunctualTargets } from './targets';
import { askedTargets, currentQuote, newWizard, type Wizard } from './wizard';

it('a price holds for the targets that it was asked for, and for no others', () => {
  const targets = {
    ...initialPunctualTargets('2026-03-14T09:00:00.000Z'),
    type: 'FILTER_BY_WITH_ONE_APPOINTMENT',
  } as const;
  const wizard: Wizard = { ...newWizard(['cut', 'colour']), targets };
  const offered = ['cut', 'colour', 'care'];
  const quote = { hits: 3, smsPrice: 0.08 };
  const priced = { ...wizard, quotation: { asked: askedTargets(wizard, offered), quote } };
  expect(currentQuote(priced, [...offered, 'new'])).toBe(quote);
  expect(currentQuote({ ...priced, targets: { ...targets, gender: 'male' } }, offered)).toBeUndefined();
  expect(currentQuote(priced, ['cut', 'care'])).toBeUndefined();
  // When all chosen services are gone, the campaign would be for everybody.
  expect(askedTargets(wizard, ['care']).services).toBeNull();
  expect(currentQuote(priced, ['care'])).toBeUndefined();
});
