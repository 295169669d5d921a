import { buffers, eventChannel } from 'redux-saga';
import { call, delay, fork, put, type SagaGenerator, select, take, takeEvery, takeLatest } from 'typed-redux-saga';
import { businessHasLoaded, changeBusiness, userSelectBusiness } from '../core/business/actions';
import { env, waitEnvToBeDefined } from '../core/environment';
import { currentBusinessId, isConnected } from '../core/globalUI/state';
import { action } from '../core/store/action';
import { leavesBusiness } from '../core/store/leaving';
import { reducer } from '../core/store/reducer';
import type { State } from '../core/store/state';
import { type ApplicationState, onApplicationState } from '../platform/applicationState';
import { leaveSalon, setCurrentDatabase } from './monitors';
import { DEFAULT_DATABASE_NAME } from './shards';

export const BUSINESS_SHARDING_UNSHARDED = 'UNSHARDED';
export const BUSINESS_SHARDING_SHARDING = 'SHARDING';
export const BUSINESS_SHARDING_SHARDED = 'SHARDED';

export const currentDatabaseWasSet = action<{ database: string }>('CURRENT_DATABASE_WAS_SET');
export const currentDatabaseWasResolved = action<{ database: string }>('CURRENT_DATABASE_WAS_RESOLVED');
export const appShouldReload = action('APP_SHOULD_RELOAD');

interface CurrentDatabase {
  /** Where the salon that is open is read and written. */
  readonly currentDatabaseIs: string | null;
  /** Where it is kept. */
  readonly currentDatabaseShouldBe: string | null;
}

const initialState: CurrentDatabase = { currentDatabaseIs: null, currentDatabaseShouldBe: null };

export const currentDatabase = reducer(initialState, (slice) =>
  slice
    .on(businessHasLoaded, (state, { business }) => ({
      ...state,
      currentDatabaseShouldBe: business.db || DEFAULT_DATABASE_NAME,
    }))
    .on(currentDatabaseWasSet, (state, { database }) => ({ ...state, currentDatabaseIs: database }))
    .on(currentDatabaseWasResolved, (state, { database }) => ({ ...state, currentDatabaseShouldBe: database })),
);

/** True when the salon has moved to another shard while it was open: it must be opened again. */
export const currentDatabaseIsNotInSync = ({ currentDatabase }: State): boolean => {
  const { currentDatabaseIs, currentDatabaseShouldBe } = currentDatabase;
  return Boolean(currentDatabaseIs && currentDatabaseShouldBe && currentDatabaseIs !== currentDatabaseShouldBe);
};

const ATTEMPTS = 10;
const LONGER_PAUSE = 100;
const ON_DEFAULT = new Set<unknown>([undefined, null, '', 'master', 'migrating']);

const pause = (duration: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, duration));

/** Asks once which shard holds the salon or the calendar. */
export async function fetchCurrentDatabase(businessOrCalendarId: string): Promise<string> {
  await waitEnvToBeDefined();
  const response = await fetch(`${env.businessesPartitionEndpoint}?businessOrCalendarId=${businessOrCalendarId}`);
  if (!response.ok) throw new Error(`${response.status} ${response.statusText}`);
  const { shardName } = await response.json();
  const name = ON_DEFAULT.has(shardName) ? DEFAULT_DATABASE_NAME : String(shardName);
  console.log(`The database of ${businessOrCalendarId} is ${name}.`);
  return name;
}

/** Asks until there is an answer, ten times at most; then the result is nothing. */
export async function resolveCurrentDatabase(businessOrCalendarId: string): Promise<string | undefined> {
  for (let attempt = 0; attempt < ATTEMPTS; attempt += 1) {
    try {
      return await fetchCurrentDatabase(businessOrCalendarId);
    } catch (error) {
      console.warn('The database could not be resolved.', error);
      await pause(LONGER_PAUSE * attempt);
    }
  }
  return undefined;
}

/**
 * Everything of the salon is read and written on its shard from now on. Returns the name of the shard. When it is
 * cancelled, a late answer about one salon no longer decides where the next one is written.
 */
export function* resolveAndSetCurrentDatabase(businessId: string): SagaGenerator<string> {
  const name = (yield* call(resolveCurrentDatabase, businessId)) ?? DEFAULT_DATABASE_NAME;
  try {
    yield* call(setCurrentDatabase, name);
    return name;
  } catch (error) {
    console.error(`An error occurred. Using default database: ${DEFAULT_DATABASE_NAME}`, error);
    yield* call(setCurrentDatabase, DEFAULT_DATABASE_NAME);
    return DEFAULT_DATABASE_NAME;
  }
}

const PATIENCE = 3000;

/** True when the question was settled, also with the answer that there is nothing to ask. */
function* checkDatabase() {
  if (!(yield* select(isConnected))) yield* delay(PATIENCE);
  if (!(yield* select(isConnected))) return false;
  const businessId = yield* select(currentBusinessId);
  const database = businessId && (yield* call(resolveCurrentDatabase, businessId));
  if (database) yield* put(currentDatabaseWasResolved({ database }));
  return true;
}

/** Each time the application comes to the front, looks whether the salon has moved meanwhile. */
function* recheckDatabase() {
  const states = eventChannel<ApplicationState>(onApplicationState, buffers.sliding(2));
  let previous: ApplicationState | undefined;
  try {
    while (true) {
      const state = yield* take(states);
      try {
        const isBack = state === 'active' && previous !== 'active';
        if (!isBack || (yield* call(checkDatabase))) previous = state;
      } catch (error) {
        console.warn('The database could not be checked.', error);
      }
    }
  } finally {
    states.close();
  }
}

function* reload() {
  const businessId = yield* select(currentBusinessId);
  yield* put(changeBusiness());
  if (businessId) yield* put(userSelectBusiness(businessId));
}

export function* appStateSideEffects(): Generator {
  // Late news of a salon that was left would mix with the next one.
  yield* takeEvery(leavesBusiness, leaveSalon);
  yield* takeLatest(appShouldReload, reload);
  yield* fork(recheckDatabase);
}
