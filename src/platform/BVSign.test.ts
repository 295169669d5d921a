import { verify } from '@noble/ed25519';
import { expect, test, vi } from 'vitest';
import { BVSign } from './BVSign';
import { base64ToBytes, decodeBase64, encodeBase64, uuid } from './identifiers';

vi.mock('./storage', () => {
  const kept = new Map<string, string>();
  const getOrMake = async (key: string, make: () => string) => {
    if (!kept.has(key)) kept.set(key, make());
    return kept.get(key);
  };
  return { storage: { getOrMake } };
});

test('the same text has the same signature, which the public key confirms', async () => {
  const text = 'Ticket n° 12: 45,00 €';
  const signature = await BVSign.sign(text);
  expect(await BVSign.sign(text)).toBe(signature);
  const key = base64ToBytes(await BVSign.publicKey());
  const isSigned = (claimed: string) => verify(base64ToBytes(signature), new TextEncoder().encode(claimed), key);
  expect([isSigned(text), isSigned(`${text} `)]).toEqual([true, false]);
});

test('identifiers and base64 need nothing that plain http lacks', () => {
  expect(uuid()).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
  expect(decodeBase64(encodeBase64('Solvène €'))).toBe('Solvène €');
});
