/*
 * Tests sign-in, invitations, password resets, limits on guessing and salon rights. Most tests
 * drive the real Firebase client against one test server and then look into its database, accounts
 * or last message; the limiter is also tested alone. Since the server is shared, accounts and
 * counted guesses outlive a test, so each one uses addresses of its own.
 */
import {
  createUserWithEmailAndPassword,
  sendPasswordResetEmail,
  signInWithCustomToken,
  signInWithEmailAndPassword,
} from 'firebase/auth';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { defaultDatabase } from '../database/names';
import { startTestServer, type TestServer } from '../server.fake';
import { createLimiter } from './limiter';
import { businessesOf } from './rights';

let server: TestServer;

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => undefined);
  server = await startTestServer();
});
afterAll(() => server.close());

/**
 * Compares nothing but the code, so the wording of Firebase's messages may change.
 */
const refusal = (code: string) => expect.objectContaining({ code });

test('a professional signs in, stays signed in by fresh tokens, and is told why not otherwise', async () => {
  const { email, password } = server.demo;
  const auth = server.newAuth();
  await expect(signInWithEmailAndPassword(auth, email, 'wrong-one')).rejects.toEqual(
    refusal('auth/invalid-credential'),
  );
  await expect(signInWithEmailAndPassword(auth, '_', '_')).rejects.toEqual(refusal('auth/invalid-email'));

  // The address is accepted in capitals, but the user carries it as it was stored.
  const { user } = await signInWithEmailAndPassword(auth, email.toUpperCase(), password);
  expect(user.email).toBe(email);
  const first = await user.getIdTokenResult();
  // True forces a new token even though the first is still valid. The time of signing in must
  // survive this, because a password reset is compared with it.
  const renewed = await user.getIdTokenResult(true);
  expect(renewed.authTime).toBe(first.authTime);
  // Firebase gives the time as text and the server gives seconds, hence the division by 1000.
  expect((await server.call('getAuthTokenData', { token: renewed.token })).reply).toEqual({
    isValid: true,
    authTime: Date.parse(first.authTime) / 1000,
  });

  const exchange = await server.call('getProAuthToken', { uid: user.uid, token: renewed.token });
  const other = await signInWithCustomToken(server.newAuth(), exchange.reply.token);
  expect(other.user.uid).toBe(user.uid);
  // A token has three parts, the last being its signature. With the claims untouched and that part
  // replaced, only a check of the signature can refuse it.
  const [head, claims] = renewed.token.split('.');
  await expect(signInWithCustomToken(server.newAuth(), `${head}.${claims}.forged`)).rejects.toEqual(
    refusal('auth/invalid-custom-token'),
  );
  expect((await server.call('getAuthTokenData', { token: `${head}.${claims}.forged` })).reply.isValid).toBe(false);
});

test('only an invited address becomes a professional, and once', async () => {
  const { invitations, database } = server.backEnd;
  // Invited with capitals and registered without: the two spellings have to meet.
  await invitations.invite({ email: 'Lea.New@example.org', businesses: ['salon-1'], firstName: 'Léa' });
  const auth = server.newAuth();
  const create = (email: string, password: string) => createUserWithEmailAndPassword(auth, email, password);
  await expect(create(server.demo.email, 'salon-demo')).rejects.toEqual(refusal('auth/email-already-in-use'));
  await expect(create('nobody@example.org', 'good-password')).rejects.toEqual(
    refusal('auth/admin-restricted-operation'),
  );
  await expect(create('lea.new@example.org', 'short')).rejects.toEqual(refusal('auth/weak-password'));

  // Closed before it was complete, the account is made again.
  await create('lea.new@example.org', 'first-password');
  // Until createProAccount is called the account is pending, and signing in fails just as with a
  // wrong password.
  await expect(signInWithEmailAndPassword(auth, 'lea.new@example.org', 'first-password')).rejects.toEqual(
    refusal('auth/invalid-credential'),
  );
  // Takes the place of the pending account, so the second password is the one that works below.
  const { user } = await create('lea.new@example.org', 'second-password');
  const request = { uid: user.uid, token: await user.getIdToken() };
  expect((await server.call('createProAccount', request)).status).toBe(200);
  // Repeated on purpose: a client that missed the first answer may ask again and gets the same
  // status.
  expect((await server.call('createProAccount', request)).status).toBe(200);
  expect(database.read(defaultDatabase, `pros/${user.uid}`)).toEqual({
    email: 'lea.new@example.org',
    firstName: 'Léa',
    businesses: { 'salon-1': true },
  });
  // The rights are kept apart from the profile, and completing the account has to write both.
  expect(database.read(defaultDatabase, `pros_acls/${user.uid}/businesses`)).toEqual({ 'salon-1': true });
  await signInWithEmailAndPassword(server.newAuth(), 'lea.new@example.org', 'second-password');
  await expect(create('lea.new@example.org', 'third-password')).rejects.toEqual(refusal('auth/email-already-in-use'));
});

test('an account whose invitation was withdrawn does not stay usable', async () => {
  const { invitations, database, accounts } = server.backEnd;
  await invitations.invite({ email: 'gone@example.org', businesses: ['salon-1'] });
  const { user } = await createUserWithEmailAndPassword(server.newAuth(), 'gone@example.org', 'good-password');
  // Withdrawn between the two steps: the account exists already, but has not been completed.
  await invitations.withdraw('gone@example.org');
  const token = await user.getIdToken();
  const { status, reply } = await server.call('createProAccount', { uid: user.uid, token });
  expect([status, reply]).toEqual([403, { errorMessage: 'No salon has invited this address.' }]);
  // The refusal also removes the account, so even a token issued before it identifies nobody.
  expect(accounts.identify(token)).toBeUndefined();
  expect(database.read(defaultDatabase, `pros/${user.uid}`)).toBeNull();
});

test('a forgotten password is replaced by the link of a message, which ends older sessions', async () => {
  await server.backEnd.accounts.create({ email: 'eva@example.org', password: 'old-password' });
  const auth = server.newAuth();
  const { user } = await signInWithEmailAndPassword(auth, 'eva@example.org', 'old-password');
  const oldToken = await user.getIdToken();

  // The message and the page behind its link follow this language. The form below is sent with
  // lang=nl, so its answers are Dutch.
  auth.languageCode = 'de';
  await expect(sendPasswordResetEmail(auth, 'nobody@example.org')).rejects.toEqual(refusal('auth/user-not-found'));
  await sendPasswordResetEmail(auth, 'eva@example.org');
  const message = await server.lastMessage();
  expect(message).toContain('To: eva@example.org');
  const link = /http\S+/.exec(message)?.[0] ?? '';
  const page = await (await fetch(link)).text();
  expect(page).toContain('Wählen Sie ein neues Passwort für eva@example.org');

  const code = new URL(link).searchParams.get('code') ?? '';
  const submit = async (password: string, repeat = password) => {
    const body = new URLSearchParams({ code, password, repeat });
    return (await fetch(`${server.address}/reinitialiser-mot-de-passe?lang=nl`, { method: 'POST', body })).text();
  };
  // The order matters: two refused attempts must leave the code usable, the third uses it up, and
  // the fourth finds it spent.
  expect(await submit('new-password', 'other')).toContain('De twee wachtwoorden zijn verschillend.');
  expect(await submit('short')).toContain('Het wachtwoord moet minstens 6 tekens hebben.');
  expect(await submit('new-password')).toContain('Uw wachtwoord is gewijzigd.');
  expect(await submit('another-one')).toContain('Deze link is niet meer geldig.');

  const { reply: old } = await server.call('getAuthTokenData', { token: oldToken });
  expect(old).toEqual({ isValid: false });
  // The reset ends the token in hand and also the means to renew it.
  await expect(user.getIdToken(true)).rejects.toEqual(refusal('auth/user-token-expired'));
  await expect(signInWithEmailAndPassword(auth, 'eva@example.org', 'old-password')).rejects.toThrow();
  // Signed in within the same second, the new session still counts as younger than the reset.
  const fresh = await signInWithEmailAndPassword(auth, 'eva@example.org', 'new-password');
  const { reply } = await server.call('getAuthTokenData', { token: await fresh.user.getIdToken() });
  const resetAt = Number(server.backEnd.database.read(defaultDatabase, `pros_password_resets/${user.uid}`));
  // A missing entry would be read as 0 and satisfy the next comparison; this one rules that out.
  expect(resetAt).toBeGreaterThan(Date.now() - 10_000);
  // A token counts whole seconds. Signing in at 5.9 s gives 5, or 5000 ms, so a reset stored as
  // 5700 would make the new session look older than itself.
  expect(reply.authTime * 1000).toBeGreaterThanOrEqual(resetAt);
});

test('a link in a message never leads to a host that the request made up', async () => {
  const { hostname, port } = new URL(server.address);
  const { request } = await import('node:http');
  await new Promise<void>((resolve, reject) => {
    // An address that isn't the server's own. If the link were built from this header, it would
    // lead there.
    const headers = { Host: '203.0.113.7', 'Content-Type': 'application/x-www-form-urlencoded' };
    const path = '/reinitialiser-mot-de-passe';
    const call = request({ hostname, port, path, method: 'POST', headers }, (response) => {
      // Without reading the body away, the end of the answer would not be reported.
      response.resume().on('end', resolve);
    });
    call.on('error', reject);
    call.end(`email=${encodeURIComponent(server.demo.email)}`);
  });
  expect(await server.lastMessage()).toContain(`${server.address}/reinitialiser-mot-de-passe?`);
});

test('guessing is slowed down, for the guessed account only', async () => {
  await server.backEnd.accounts.create({ email: 'target@example.org', password: 'right-password' });
  const auth = server.newAuth();
  // Sent together, so the limit has to hold for requests that overlap. Which two of the twelve are
  // refused doesn't matter, only that ten are let through.
  const guesses = await Promise.allSettled(
    Array.from({ length: 12 }, (_, index) => signInWithEmailAndPassword(auth, 'target@example.org', `guess-${index}`)),
  );
  const codes = guesses.map((guess) => (guess.status === 'rejected' ? guess.reason.code : 'signed in'));
  expect(codes.filter((code) => code === 'auth/invalid-credential')).toHaveLength(10);
  expect(codes.filter((code) => code === 'auth/too-many-requests')).toHaveLength(2);
  // The same client at the same place still gets into another account.
  await signInWithEmailAndPassword(auth, server.demo.email, server.demo.password);
});

test('a clock that is put back locks nobody out', () => {
  // Only the date is faked; real timers go on for the server.
  vi.useFakeTimers({ toFake: ['Date'] });
  const limiter = createLimiter();
  expect(limiter.take('owner', 'tablet')).toBe(true);
  // A day back, the first attempt lies in the future. It must not block the next one until the
  // clock has caught up.
  vi.setSystemTime(Date.now() - 24 * 3_600_000);
  expect(limiter.take('owner', 'tablet')).toBe(true);
  vi.useRealTimers();
});

test('who has lost the last right has none, also when the profile names salons', async () => {
  const { database } = server.backEnd;
  // Both start with this profile, in which false grants nothing: only gent counts.
  const profile = { businesses: { gent: true, paris: false } };
  await database.write(defaultDatabase, 'pros', { new: profile, left: profile });
  expect([...businessesOf(database, 'new')]).toEqual(['gent']);
  await database.write(defaultDatabase, 'pros_acls/left', { businesses: { gent: true, paris: false } });
  expect([...businessesOf(database, 'left')]).toEqual(['gent']);
  await database.write(defaultDatabase, 'pros_acls/left/businesses/gent', null);
  // Now nothing is left under pros_acls, as for the user "new". The profile still names gent, yet
  // it must not be used again once rights were given and taken away.
  await database.write(defaultDatabase, 'pros_acls/left', null);
  expect([...businessesOf(database, 'left')]).toEqual([]);
});

test('who was invited to the demo is so until its password has changed', async () => {
  const { accounts, invitations } = server.backEnd;
  const owner = await accounts.create({ email: 'owner@example.org', password: 'first-password' });
  // The invitation remembers its inviter, whose change of password makes it void.
  await invitations.invite({ email: 'friend@example.org', businesses: ['salon'], inviter: owner.uid });
  expect(invitations.isInvited('friend@example.org')).toBe(true);
  await accounts.changePassword(owner.uid, 'second-password');
  expect(invitations.isInvited('friend@example.org')).toBe(false);
  const friend = await accounts.create({ email: 'friend@example.org', password: 'some-password', isPending: true });
  // A pending account made after that can't be completed through the old invitation.
  expect(await invitations.accept(friend)).toBe(false);
});

test('strangers cannot lock out a salon by guessing from many places', () => {
  const limiter = createLimiter(() => 0);
  limiter.take('owner', 'tablet');
  // Marks the tablet as a place from which the owner has signed in.
  limiter.succeeded('owner', 'tablet');
  // Each stranger guesses once, so no single place stands out. What stops them is the sum for the
  // account: 50 of 200 are let through.
  const guesses = Array.from({ length: 200 }, (_, index) => limiter.take('owner', `stranger ${index}`));
  expect(guesses.filter((isTaken) => isTaken)).toHaveLength(50);
  // The known tablet is not held back by that sum, while a place that has never succeeded is
  // refused like the strangers.
  expect(limiter.take('owner', 'tablet')).toBe(true);
  expect(limiter.take('owner', 'new tablet')).toBe(false);
});
