import { describe, expect, it } from 'vitest';
import { analyzeSmsText, EMPTY_CONTENT, messagePrice, quotedPrice, WRONG_CONTENT, withPlainLineFeeds } from './message';

describe('a text message', () => {
  it.each<[typed: string, sent: string, kinds: string[]]>([
    ['Été à 10 €', 'Été à 10 €', ['valid']],
    ['Fête', 'Fete', ['valid', 'replaced', 'valid']],
    ['«Oui» l’été ça “va”', '"Oui" l\'été ca "va"', expect.any(Array)],
    ['a[b]', 'a[b]', ['valid', 'refused', 'valid', 'refused']],
    ['👍', '👍', ['refused']],
    ['ά한', 'ά한', ['refused']],
  ])('%s is sent as %s', (typed, sent, kinds) => {
    const { text, pieces, errors } = analyzeSmsText(typed);
    expect(text).toBe(sent);
    expect(pieces.map(({ kind }) => kind)).toEqual(kinds);
    expect(errors).toEqual(pieces.some(({ kind }) => kind === 'refused') ? [WRONG_CONTENT] : []);
  });

  it('takes an SMS for each 160 characters, "€" being two of them', () => {
    const counts = ['', 'a'.repeat(160), 'a'.repeat(161), `${'a'.repeat(159)}€`].map((text) => analyzeSmsText(text));
    expect(counts.map(({ smsCount }) => smsCount)).toEqual([0, 1, 2, 2]);
    expect(counts[0]?.errors).toEqual([EMPTY_CONTENT]);
    expect(analyzeSmsText(withPlainLineFeeds('a\r\nb')).length).toBe(3);
  });

  it('costs whole cents for each SMS', () => {
    expect(messagePrice({ hits: 100, smsPrice: 0.079, smsCount: 2 })).toBe(14);
    expect(messagePrice({ hits: 3, smsPrice: 0.29 })).toBe(0.87);
    expect(quotedPrice({ hits: 250, smsPrice: 0.075 })).toBe('18.75');
  });
});
