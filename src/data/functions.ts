import { env, waitEnvToBeDefined } from '../core/environment';
import { getAuthToken } from './accounts';

/** Nobody is signed in before the first call of a new account, and then the function decides. */
async function authorization(): Promise<Record<string, string>> {
  const token = await getAuthToken().catch(() => undefined);
  return token ? { Authorization: `Bearer ${token}` } : {};
}

const errorOf = (reply: unknown): unknown =>
  typeof reply === 'object' && reply !== null && 'errorMessage' in reply ? reply.errorMessage : undefined;

/** Calls a server function and resolves with its reply. An error that it reports is thrown as a text. */
export async function callLambda<Reply>(name: string, request?: object, useSecondEndpoint = false): Promise<Reply> {
  await waitEnvToBeDefined();
  const endpoint = useSecondEndpoint ? env.newLambdasEndpoint : env.lambdasEndpoint;
  const response = await fetch(`${endpoint}${name}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...(await authorization()) },
    ...(request && { body: JSON.stringify(request) }),
  });
  const body = await response.text();
  if (response.ok) {
    const reply = JSON.parse(body);
    if (errorOf(reply)) throw errorOf(reply);
    return reply;
  }
  let reason: unknown;
  try {
    reason = errorOf(JSON.parse(body));
  } catch {
    // Whatever stands between the function and the application answers in its own words.
  }
  throw reason || response.statusText || `HTTP ${response.status}`;
}

export const invokeLambda = callLambda;
