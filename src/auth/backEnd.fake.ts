/** Accounts, database, server functions and storage, as far as a sign-in needs them. For tests only. */

export const server = {
  // Does nothing until a test puts the dispatch of its own store here.
  raise: (_type: string, _payload: object): void => {},
  passwords: new Map<string, string>(),
  /** Profiles of the addresses that a salon has invited. */
  invited: new Map<string, object>(),
  nodes: new Map<string, unknown>(),
  /** What an operation does in place of its work, by its name. */
  broken: new Map<string, () => Promise<never>>(),
  calls: [] as unknown[][],
  /** When the sign-ins were made, in seconds. */
  authTime: 1000,
};

/**
 * Wraps a piece of work as an asynchronous call that is recorded under its name and can be broken
 * by that name. What the work throws becomes a rejection.
 */
const operation =
  <Args extends unknown[], Result>(name: string, work: (...args: Args) => Result) =>
  async (...args: Args): Promise<Result> => {
    server.calls.push([name, ...args]);
    // A broken operation gives a promise, which is never nullish, so the work is skipped and the
    // caller gets that promise's failure or silence.
    return server.broken.get(name)?.() ?? work(...args);
  };

/** Events come after the call that causes them has answered. */
const raiseLater = (type: string, payload: object = {}): void => void setTimeout(() => server.raise(type, payload));
/**
 * Paths are plain keys: a value inside a stored record is not found by a longer path, and what is
 * not there reads as null.
 */
const read = (path: string): unknown => server.nodes.get(path) ?? null;
const nothing = (): void => {};

/**
 * The call itself succeeds even with a wrong password; the result comes as an event. The address
 * serves as the uid.
 */
export const authWithEmailAndPassword = operation('signIn', (email: string, password: string) =>
  server.passwords.get(email) === password
    ? raiseLater('AUTH_STATUS_CHANGED', { uid: email })
    : raiseLater('FIREBASE_USER_AUTH_FAILED', { credentials: { email, password } }),
);
/**
 * A new account is signed in at once, by the same event as a sign-in.
 */
export const createAccount = operation('createAccount', (email: string, password: string) => {
  if (server.passwords.has(email)) throw new Error('EMAIL_EXISTS');
  server.passwords.set(email, password);
  raiseLater('AUTH_STATUS_CHANGED', { uid: email });
  return email;
});
export const confirmPassword = operation(
  'confirmPassword',
  (email: string, password: string) => server.passwords.get(email) === password,
);
export const unauth = operation('unauth', () => raiseLater('AUTH_STATUS_CHANGED'));
export const getAuthToken = operation('getAuthToken', () => 'token');
export const signInWithToken = operation('signInWithToken', nothing);

/**
 * Names other than the two that are tested for get a token.
 */
export const callLambda = operation('callLambda', (name: string, { uid = '' }: { uid?: string }) => {
  if (name === 'getAuthTokenData') return { isValid: true, authTime: server.authTime };
  if (name !== 'createProAccount') return { token: 'pro' };
  // Rejects with a plain string, not with an Error.
  if (!server.invited.has(uid)) throw 'No salon has invited this address.';
  // The invitation becomes the profile that `fetchPro` reads afterwards.
  server.nodes.set(`pros/${uid}`, server.invited.get(uid));
  return {};
});

export const fetch = operation('fetch', read);
export const fetchPro = operation('fetchPro', (uid: string) => read(`pros/${uid}`));
/**
 * The same id each time, so that tests can name the whole path of a write.
 */
export const pushId = operation('pushId', () => 'id');
export const setCurrentDatabase = operation('setCurrentDatabase', nothing);
export const monitorPasswordResets = operation('monitorPasswordResets', nothing);
export const monitorPro = operation('monitorPro', nothing);
/**
 * Unlike a plain read, this gives an empty record where nothing is stored.
 */
const contents = (kind: string) => operation(kind, (calendarId: string) => read(`${kind}/${calendarId}`) ?? {});
export const monitorVevents = contents('calendar_vevents');
export const monitorBindings = contents('calendar_bindings');
export const monitorAttendances = contents('calendar_attendances');
export const monitorRecurringVevents = contents('calendar_recurring_vevents');
export const monitorRecurringBindings = contents('calendar_recurring_bindings');
export const monitorRecurringAttendances = contents('calendar_recurring_attendances');
export const fetchBusinessCustomers = operation(
  'fetchBusinessCustomers',
  (id: string) => read(`business_customers/${id}`) ?? undefined,
);
export const monitorBusinessCustomers = operation('monitorBusinessCustomers', nothing);
/**
 * Without a record the call still succeeds, but no event follows, so whoever waits for the salon
 * goes on waiting.
 */
export const monitorBusiness = operation('monitorBusiness', (id: string) => {
  const business = read(`businesses/${id}`);
  if (business) raiseLater('BUSINESS_HAS_LOADED', { id, business });
});
/**
 * Not wrapped: it is neither recorded in `calls` nor can it be broken.
 */
export const leaveSalon = nothing;

/**
 * Recorded as 'write', and it leaves `nodes` as they were. A test looks at the recorded arguments.
 */
export const updateMap = operation('write', nothing);

export const clearLocalSettings = operation('clearLocalSettings', nothing);
export const setLastAuthEmail = operation('setLastAuthEmail', nothing);
export const getStaysSignedIn = operation('getStaysSignedIn', () => read('staysSignedIn') === true);
export const getRegistration = operation('getRegistration', () => null);
/**
 * Kept in `nodes`, where `getStaysSignedIn` finds it again.
 */
export const setStaysSignedIn = operation('setStaysSignedIn', (staysSignedIn: boolean) => {
  server.nodes.set('staysSignedIn', staysSignedIn);
});
export const getOrigin = operation('getOrigin', () => 'tablet');
/**
 * The storage key is also the operation's name, so 'calendar' is what a test breaks to make
 * `getLastVisitedCalendar` fail.
 */
const stored = (key: string) => operation(key, () => read(key));
export const getIntervals = stored('intervals');
export const getLastVisitedCalendar = stored('calendar');
export const getLastVisitedCalendars = stored('calendars');
export const getWeekCalendarMode = stored('hasWeekCalendarMode');
