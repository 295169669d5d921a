/*
 * Answers sign-in, sign-up, session and password requests in the form the hosted service's client
 * expects. The path gives a service and an operation name: `securetoken` requests all go to the
 * refresh exchange, the others are looked up in one table of operations. Operations check the
 * untyped request fields and leave the state to the accounts, invitations and limiter handed in.
 * They report failure by throwing an `AccountError`, which the handler at the end turns into a 400
 * reply; other errors pass through it.
 */
import { type Answer, type Call, type Endpoint, Refusal } from '../http/exchange';
import { languageOf } from '../language';
import { type Account, AccountError, type Accounts, checkEmail, projectId, type Session } from './accounts';
import type { Invitations } from './invitations';
import type { Limiter } from './limiter';

interface Parts {
  accounts: Accounts;
  invitations: Invitations;
  limiter: Limiter;
  sendReset(account: Account, origin: string, language: string): Promise<void>;
}

type Operation = (request: Record<string, unknown>, call: Call, parts: Parts) => Promise<Record<string, unknown>>;

/**
 * A missing field and one of the wrong type both become an empty string, so callers need one test
 * only: a `password` of 123 ends in MISSING_PASSWORD.
 */
function text(request: Record<string, unknown>, field: string): string {
  const value = request[field];
  return typeof value === 'string' ? value : '';
}

const sessionReply = ({ uid, idToken, refreshToken, expiresIn }: Session) => ({
  localId: uid,
  idToken,
  refreshToken,
  expiresIn,
});

/**
 * Reads the account after the token has been accepted, because an `Identity` lacks fields such as
 * `validSince`. The identity is returned too, for the time of the sign-in.
 */
function signedInAccount(request: Record<string, unknown>, accounts: Accounts) {
  const identity = accounts.identify(text(request, 'idToken'));
  const account = identity && accounts.find(identity.uid);
  if (!account) throw new AccountError('INVALID_ID_TOKEN');
  return { identity, account };
}

/**
 * In seconds, like `authTime`.
 */
const fiveMinutes = 300;

/** The operations of the hosted service that its official client asks for. */
const operations: Record<string, Operation> = {
  async signInWithPassword(request, call, { accounts, limiter }) {
    const email = checkEmail(text(request, 'email'));
    const password = text(request, 'password');
    if (!password) throw new AccountError('MISSING_PASSWORD');
    if (!limiter.take(email, call.address)) throw new AccountError('TOO_MANY_ATTEMPTS_TRY_LATER');
    const account = await accounts.authenticate(email, password);
    // Unknown address, pending account and wrong password all end here with the same code.
    if (!account) throw new AccountError('INVALID_LOGIN_CREDENTIALS');
    limiter.succeeded(email, call.address);
    return { email, registered: true, ...sessionReply(accounts.startSession(account)) };
  },

  async signUp(request, _call, { accounts, invitations }) {
    if (!request['email']) throw new AccountError('OPERATION_NOT_ALLOWED');
    const email = checkEmail(text(request, 'email'));
    // Said before the password is looked at: a mistyped one of an existing account is not "too weak".
    const former = accounts.findByEmail(email);
    if (former && !former.isPending) throw new AccountError('EMAIL_EXISTS');
    if (!invitations.isInvited(email)) throw new AccountError('ADMIN_ONLY_OPERATION');
    // A pending account of the same address is replaced, under a new uid. The session below works
    // at once, but signing in by password is refused until `confirm` has run.
    const account = await accounts.create({ email, password: text(request, 'password'), isPending: true });
    return { email, ...sessionReply(accounts.startSession(account)) };
  },

  async signInWithCustomToken(request, _call, { accounts }) {
    // The new session keeps the `auth_time` of the one it came from, so moving to another client
    // does not renew the five minutes that `update` allows.
    const session = accounts.resume('custom', text(request, 'token'));
    if (!session) throw new AccountError('INVALID_CUSTOM_TOKEN');
    return { isNewUser: false, ...sessionReply(session) };
  },

  async lookup(request, _call, { accounts }) {
    const { uid, email, createdAt, validSince } = signedInAccount(request, accounts).account;
    return {
      users: [
        {
          localId: uid,
          email,
          emailVerified: false,
          providerUserInfo: [{ providerId: 'password', email, federatedId: email, rawId: email }],
          validSince: String(validSince),
          createdAt: String(createdAt),
        },
      ],
    };
  },

  async sendOobCode(request, call, { accounts, limiter, sendReset }) {
    if (request['requestType'] !== 'PASSWORD_RESET') throw new AccountError('OPERATION_NOT_ALLOWED');
    const email = checkEmail(text(request, 'email'));
    // The prefix keeps these requests apart from the failed sign-ins of the account. Nothing takes
    // them back, so ten in a row from one address use up the pair's allowance, and another is
    // possible half a minute later.
    if (!limiter.take(`reset ${email}`, call.address)) throw new AccountError('TOO_MANY_ATTEMPTS_TRY_LATER');
    const account = accounts.findByEmail(email);
    if (!account) throw new AccountError('EMAIL_NOT_FOUND');
    await sendReset(account, call.origin, languageOf(String(call.headers['x-firebase-locale'] ?? '')));
    return { email };
  },

  async resetPassword(request, _call, { accounts }) {
    const account = accounts.readResetCode(text(request, 'oobCode'));
    if (!account) throw new AccountError('INVALID_OOB_CODE');
    // Without `newPassword` the code is only checked and its email returned. With it, `validSince`
    // moves on and the same code is refused from then on.
    if (request['newPassword'] !== undefined) await accounts.changePassword(account.uid, text(request, 'newPassword'));
    return { email: account.email, requestType: 'PASSWORD_RESET' };
  },

  async update(request, _call, { accounts }) {
    const { account, identity } = signedInAccount(request, accounts);
    const password = text(request, 'password');
    if (!password) throw new AccountError('OPERATION_NOT_ALLOWED');
    // A sign-in at second 1000 still passes at 1300 and fails just after. Refreshing doesn't help,
    // since a resumed session keeps its `authTime`.
    if (Date.now() / 1000 - identity.authTime > fiveMinutes) throw new AccountError('CREDENTIAL_TOO_OLD_LOGIN_AGAIN');
    const changed = await accounts.changePassword(account.uid, password);
    // The change has just ended the caller's own session, so the reply brings a new one. It must
    // start from `changed`: at second 1000 `validSince` becomes at least 1001, and a session begun
    // with the old account could date from 1000 and be refused.
    return { email: changed.email, ...sessionReply(accounts.startSession(changed)) };
  },
};

const errorAnswer = (message: string): Answer => ({ status: 400, json: { error: { code: 400, message } } });

export function accountsEndpoint(parts: Parts): Endpoint {
  async function refresh(call: Call): Promise<Answer> {
    const form = new URLSearchParams(await call.text());
    if (form.get('grant_type') !== 'refresh_token') throw new AccountError('INVALID_GRANT_TYPE');
    const session = parts.accounts.resume('refresh', form.get('refresh_token') ?? '');
    // The one code at which clients sign out by themselves.
    if (!session) throw new AccountError('TOKEN_EXPIRED');
    return {
      json: {
        access_token: session.idToken,
        id_token: session.idToken,
        expires_in: session.expiresIn,
        token_type: 'Bearer',
        refresh_token: session.refreshToken,
        user_id: session.uid,
        project_id: projectId,
      },
    };
  }

  return async (call) => {
    // `/identitytoolkit.googleapis.com/v1/accounts:signUp` gives `identitytoolkit` and `signUp`.
    // Other paths leave `service` undefined.
    const [, service, name = ''] =
      /^\/(identitytoolkit|securetoken)\.googleapis\.com\/v1\/(?:accounts:)?(\w+)$/.exec(call.path) ?? [];
    if (!service) return undefined;
    if (call.method !== 'POST') throw new Refusal(405, 'Only POST is answered here.');
    try {
      // The `await` matters: without it a rejected refresh would leave the `try` before `catch`
      // could answer it.
      if (service === 'securetoken') return await refresh(call);
      // Inherited names such as `constructor` must not count as operations.
      const operation = Object.hasOwn(operations, name) ? operations[name] : undefined;
      if (!operation) return errorAnswer('OPERATION_NOT_ALLOWED');
      return { json: await operation(await call.record(), call, parts) };
    } catch (error) {
      if (error instanceof AccountError) return errorAnswer(error.message);
      throw error;
    }
  };
}
