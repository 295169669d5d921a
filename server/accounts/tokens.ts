import { createHmac, timingSafeEqual } from 'node:crypto';
import { isRecord } from '../http/exchange';
import type { KeyFor } from './secret';

/** Each kind is signed with a key of its own: none passes for another. */
type TokenKind = 'id' | 'refresh' | 'custom' | 'reset';

export interface Tokens {
  sign(kind: TokenKind, claims: Record<string, unknown>): string;
  /** The claims of a token that this server signed and that has not expired. */
  read(kind: TokenKind, token: string): Record<string, unknown> | undefined;
}

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');
const header = encode({ alg: 'HS256', typ: 'JWT' });

export function createTokens(keyFor: KeyFor, now: () => number = Date.now): Tokens {
  const signature = (kind: TokenKind, body: string) =>
    createHmac('sha256', keyFor(`token ${kind}`))
      .update(body)
      .digest();
  return {
    sign(kind, claims) {
      const body = `${header}.${encode(claims)}`;
      return `${body}.${signature(kind, body).toString('base64url')}`;
    },
    read(kind, token) {
      const [head, payload = '', mark = ''] = token.split('.');
      const given = Buffer.from(mark, 'base64url');
      const expected = signature(kind, `${head}.${payload}`);
      if (given.length !== expected.length || !timingSafeEqual(given, expected)) return undefined;
      const claims: unknown = JSON.parse(Buffer.from(payload, 'base64url').toString('utf8'));
      if (!isRecord(claims)) return undefined;
      return typeof claims['exp'] === 'number' && claims['exp'] * 1000 <= now() ? undefined : claims;
    },
  };
}
