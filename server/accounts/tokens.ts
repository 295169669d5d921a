import { createHmac, randomUUID, timingSafeEqual } from 'node:crypto';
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

interface Clocks {
  /** The clock on the wall, which may be set while the server runs. */
  now?(): number;
  /** The time that has passed since the start. */
  elapsed?(): number;
}

export function createTokens(
  keyFor: KeyFor,
  { now = Date.now, elapsed = () => performance.now() }: Clocks = {},
): Tokens {
  const run = randomUUID();
  const signature = (kind: TokenKind, body: string) =>
    createHmac('sha256', keyFor(`token ${kind}`))
      .update(body)
      .digest();
  return {
    sign(kind, claims) {
      const { exp } = claims;
      // Links in messages go by the clock on the wall alone.
      const isTimed = kind !== 'reset' && typeof exp === 'number';
      const signed = isTimed ? { ...claims, run, lasts: exp * 1000 - now() + elapsed() } : claims;
      const body = `${header}.${encode(signed)}`;
      return `${body}.${signature(kind, body).toString('base64url')}`;
    },
    read(kind, token) {
      const [head, payload = '', mark = ''] = token.split('.');
      const given = Buffer.from(mark, 'base64url');
      const expected = signature(kind, `${head}.${payload}`);
      if (given.length !== expected.length || !timingSafeEqual(given, expected)) return undefined;
      const claims: unknown = JSON.parse(Buffer.from(payload, 'base64url').toString('utf8'));
      if (!isRecord(claims)) return undefined;
      if (typeof claims['exp'] !== 'number') return claims;
      // A sign-in ends when both clocks say so: that on the wall may have been wrong when it began.
      const lasts = claims['run'] === run ? Number(claims['lasts']) - elapsed() : 0;
      const left = Math.max(claims['exp'] * 1000 - now(), lasts);
      return left > 0 ? { ...claims, exp: (now() + left) / 1000 } : undefined;
    },
  };
}
