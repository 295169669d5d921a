import { randomBytes } from 'node:crypto';
import type { Database } from '../database/database';
import { isRecord } from '../http/exchange';
import { defaultDatabase, serverDatabase } from '../names';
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
const looksLikeEmail = (email: string) => email.length <= 254 && /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(email);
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
  private readonly byUid = new Map<string, Account>();
  private readonly byEmail = new Map<string, Account>();

  constructor(
    private readonly database: Database,
    private readonly tokens: Tokens,
    private readonly now: () => number = Date.now,
  ) {
    const stored = database.read(serverDatabase, 'accounts');
    for (const [uid, value] of Object.entries(isRecord(stored) ? stored : {})) {
      const account = readAccount(uid, value);
      if (account) this.remember(account);
    }
  }

  private remember(account: Account) {
    this.byUid.set(account.uid, account);
    this.byEmail.set(account.email, account);
  }

  private async save(account: Account) {
    this.remember(account);
    const { uid, ...stored } = account;
    await this.database.write(serverDatabase, `accounts/${uid}`, stored);
  }

  find(uid: string): Account | undefined {
    return this.byUid.get(uid);
  }

  findByEmail(email: string): Account | undefined {
    return this.byEmail.get(normalizeEmail(email));
  }

  async create(wanted: { uid?: string; email: string; password: string; isPending?: boolean }): Promise<Account> {
    const email = checkEmail(wanted.email);
    checkPassword(wanted.password);
    const password = await hashPassword(wanted.password);
    const former = this.byEmail.get(email);
    if (former && !former.isPending) throw new AccountError('EMAIL_EXISTS');
    const account: Account = {
      uid: wanted.uid ?? randomBytes(21).toString('base64url').replace(/[-_]/g, 'x'),
      email,
      password,
      createdAt: this.now(),
      validSince: 0,
      ...(wanted.isPending ? { isPending: true } : {}),
    };
    await this.save(account);
    if (former) await this.remove(former.uid);
    return account;
  }

  /** The account has its profile and its rights: from now on it can be signed in to. */
  async confirm(uid: string) {
    const account = this.byUid.get(uid);
    if (!account?.isPending) return;
    const { isPending: _, ...confirmed } = account;
    await this.save(confirmed);
  }

  async remove(uid: string) {
    const account = this.byUid.get(uid);
    if (!account) return;
    this.byUid.delete(uid);
    if (this.byEmail.get(account.email) === account) this.byEmail.delete(account.email);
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
    const account = this.byUid.get(uid);
    if (!account) throw new AccountError('USER_NOT_FOUND');
    const now = this.now();
    const changed = { ...account, password: hash, validSince: Math.max(seconds(now), account.validSince) + 1 };
    await this.save(changed);
    await this.database.write(defaultDatabase, `pros_password_resets/${uid}`, now);
    return changed;
  }

  startSession(account: Account, provider: 'password' | 'custom' = 'password'): Session {
    // Right after a new password the clock may still show the second in which older sign-ins end.
    return this.issue(account, Math.max(seconds(this.now()), account.validSince), provider);
  }

  private issue(account: Account, authTime: number, provider: string): Session {
    const issuedAt = seconds(this.now());
    const idToken = this.tokens.sign('id', {
      iss: `https://securetoken.google.com/${projectId}`,
      aud: projectId,
      auth_time: authTime,
      user_id: account.uid,
      sub: account.uid,
      iat: issuedAt,
      exp: issuedAt + hour,
      email: account.email,
      email_verified: false,
      firebase: { identities: { email: [account.email] }, sign_in_provider: provider },
    });
    const refreshToken = this.tokens.sign('refresh', { sub: account.uid, auth_time: authTime, provider });
    return { uid: account.uid, idToken, refreshToken, expiresIn: String(hour) };
  }

  refresh(refreshToken: string): Session {
    const claims = this.tokens.read('refresh', refreshToken);
    if (!claims) throw new AccountError('INVALID_REFRESH_TOKEN');
    const account = this.byUid.get(String(claims['sub']));
    if (!account) throw new AccountError('USER_NOT_FOUND');
    const authTime = Number(claims['auth_time']);
    if (authTime < account.validSince) throw new AccountError('TOKEN_EXPIRED');
    return this.issue(account, authTime, String(claims['provider']));
  }

  /** Who this identity token stands for; nobody when it is forged, expired or older than the last new password. */
  identify(idToken: string): Identity | undefined {
    const claims = this.tokens.read('id', idToken);
    const account = claims && this.byUid.get(String(claims['sub']));
    if (!account) return undefined;
    const authTime = Number(claims['auth_time']);
    if (authTime < account.validSince) return undefined;
    return { uid: account.uid, email: account.email, authTime, expiresAt: Number(claims['exp']) * 1000 };
  }

  /** Signs this account in by itself ('custom') or lets it choose a password ('reset'): for an hour, and until the
   * password changes. */
  ticket(kind: 'custom' | 'reset', { uid, validSince }: Account): string {
    return this.tokens.sign(kind, { uid, since: validSince, exp: seconds(this.now()) + hour });
  }

  readTicket(kind: 'custom' | 'reset', ticket: string): Account | undefined {
    const claims = this.tokens.read(kind, ticket);
    const account = claims && this.byUid.get(String(claims['uid']));
    return account && claims['since'] === account.validSince ? account : undefined;
  }
}
