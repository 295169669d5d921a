import { randomBytes } from 'node:crypto';
import type { Database } from '../database/database';
import { defaultDatabase, serverDatabase } from '../database/names';
import { isRecord } from '../http/exchange';
import { hashPassword, matchesPassword } from './passwords';
import type { Tokens } from './tokens';

export interface Account {
  uid: string;
  email: string;
  password: string;
  createdAt: number;
  /** Sign-ins from before this second don't count any more: the password has changed since. */
  validSince: number;
  /** Set until the account has become a professional's. Nobody can sign in to it again before. */
  isPending?: boolean;
}

/** Who a valid identity token stands for. */
export interface Identity {
  uid: string;
  email: string;
  /** When this person proved who they are, in seconds. */
  authTime: number;
  expiresAt: number;
}

export interface Session {
  uid: string;
  idToken: string;
  refreshToken: string;
  expiresIn: string;
}

/** An error of the accounts, with the code that clients of the hosted service know. */
export class AccountError extends Error {}

export const projectId = 'brivane';
const hour = 3600;
const shortestPassword = 6;

export const normalizeEmail = (email: string) => email.trim().toLowerCase();
export const looksLikeEmail = (email: string) => email.length <= 254 && /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(email);
const seconds = (milliseconds: number) => Math.floor(milliseconds / 1000);

export function checkEmail(email: string): string {
  const normalized = normalizeEmail(email);
  if (!looksLikeEmail(normalized)) throw new AccountError('INVALID_EMAIL');
  return normalized;
}

export function checkPassword(password: string): void {
  if (password.length < shortestPassword) {
    throw new AccountError(`WEAK_PASSWORD : Password should be at least ${shortestPassword} characters`);
  }
  if (password.length > 4096) throw new AccountError('PASSWORD_DOES_NOT_MEET_REQUIREMENTS : Password is too long');
}

function readAccount(uid: string, stored: unknown): Account | undefined {
  if (!isRecord(stored)) return undefined;
  const { email, password, createdAt, validSince, isPending } = stored;
  if (typeof email !== 'string' || typeof password !== 'string') return undefined;
  return {
    uid,
    email,
    password,
    createdAt: Number(createdAt ?? 0),
    validSince: Number(validSince ?? 0),
    ...(isPending === true ? { isPending } : {}),
  };
}

export class Accounts {
  constructor(
    private readonly database: Database,
    private readonly tokens: Tokens,
    private readonly now: () => number = Date.now,
  ) {}

  find(uid: string): Account | undefined {
    return readAccount(uid, this.database.read(serverDatabase, `accounts/${uid}`));
  }

  findByEmail(email: string): Account | undefined {
    const edge = { value: normalizeEmail(email), inclusive: true };
    const found = this.database.read(serverDatabase, 'accounts', { index: 'email', start: edge, end: edge });
    const [uid = '', stored] = Object.entries(found ?? {})[0] ?? [];
    return readAccount(uid, stored);
  }

  async create(wanted: { uid?: string; email: string; password: string; isPending?: boolean }): Promise<Account> {
    const email = checkEmail(wanted.email);
    checkPassword(wanted.password);
    const password = await hashPassword(wanted.password);
    const former = this.findByEmail(email);
    if (former && !former.isPending) throw new AccountError('EMAIL_EXISTS');
    const { uid, ...stored }: Account = {
      uid: wanted.uid ?? randomBytes(21).toString('base64url').replace(/[-_]/g, 'x'),
      email,
      password,
      createdAt: this.now(),
      validSince: 0,
      ...(wanted.isPending ? { isPending: true } : {}),
    };
    const replaced = former ? { [former.uid]: null } : {};
    await this.database.update(serverDatabase, 'accounts', { ...replaced, [uid]: stored });
    return { uid, ...stored };
  }

  /** The account has its profile and its rights: from now on it can be signed in to. */
  async confirm(uid: string) {
    await this.database.write(serverDatabase, `accounts/${uid}/isPending`, null);
  }

  async remove(uid: string) {
    await this.database.write(serverDatabase, `accounts/${uid}`, null);
  }

  /** The account with this password. Unknown addresses take as long as known ones. */
  async authenticate(email: string, password: string): Promise<Account | undefined> {
    const account = this.findByEmail(email);
    if (!account || account.isPending) {
      await hashPassword(password);
      return undefined;
    }
    return (await matchesPassword(password, account.password)) ? account : undefined;
  }

  /** Sets a new password, ends the sessions that began under the old one and tells the tablets. */
  async changePassword(uid: string, password: string): Promise<Account> {
    checkPassword(password);
    const hash = await hashPassword(password);
    const account = this.find(uid);
    if (!account) throw new AccountError('USER_NOT_FOUND');
    const now = this.now();
    const changed = { ...account, password: hash, validSince: Math.max(seconds(now), account.validSince) + 1 };
    const { uid: _, ...stored } = changed;
    await Promise.all([
      this.database.write(serverDatabase, `accounts/${uid}`, stored),
      this.database.write(defaultDatabase, `pros_password_resets/${uid}`, now),
    ]);
    return changed;
  }

  startSession(account: Account): Session {
    // Right after a new password the clock may still show the second in which older sign-ins end.
    return this.issue(account, Math.max(seconds(this.now()), account.validSince));
  }

  private issue({ uid, email }: Account, authTime: number): Session {
    const issuedAt = seconds(this.now());
    const idToken = this.tokens.sign('id', {
      iss: `https://securetoken.google.com/${projectId}`,
      aud: projectId,
      auth_time: authTime,
      user_id: uid,
      sub: uid,
      iat: issuedAt,
      exp: issuedAt + hour,
      email,
      email_verified: false,
      firebase: { identities: { email: [email] }, sign_in_provider: 'password' },
    });
    const refreshToken = this.tokens.sign('refresh', { sub: uid, auth_time: authTime });
    return { uid, idToken, refreshToken, expiresIn: String(hour) };
  }

  /** Whose session this token belongs to; nobody's when it is forged, expired or older than the last new password. */
  private sessionOf(kind: 'id' | 'refresh' | 'custom', token: string) {
    const claims = this.tokens.read(kind, token);
    const account = claims && this.find(String(claims['sub']));
    const authTime = Number(claims?.['auth_time']);
    return account && authTime >= account.validSince
      ? { account, authTime, expiresAt: Number(claims['exp']) * 1000 }
      : undefined;
  }

  /** Who this identity token stands for. */
  identify(idToken: string): Identity | undefined {
    const session = this.sessionOf('id', idToken);
    if (!session) return undefined;
    const { account, authTime, expiresAt } = session;
    return { uid: account.uid, email: account.email, authTime, expiresAt };
  }

  /** A token that carries a session over to another client, within the hour. */
  customToken({ uid, authTime }: Identity): string {
    return this.tokens.sign('custom', { sub: uid, auth_time: authTime, exp: seconds(this.now()) + hour });
  }

  /** Goes on with a session. It stays as old as it was: only the password makes it young. */
  resume(kind: 'refresh' | 'custom', token: string): Session | undefined {
    const session = this.sessionOf(kind, token);
    return session && this.issue(session.account, session.authTime);
  }

  /** Lets an account choose a new password: for an hour, and once. */
  resetCode({ uid, validSince }: Account): string {
    return this.tokens.sign('reset', { uid, since: validSince, exp: seconds(this.now()) + hour });
  }

  readResetCode(code: string): Account | undefined {
    const claims = this.tokens.read('reset', code);
    const account = claims && this.find(String(claims['uid']));
    return account && claims['since'] === account.validSince ? account : undefined;
  }
}
