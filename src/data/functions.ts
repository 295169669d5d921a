import { env, waitEnvToBeDefined } from '../core/environment';
import { getAuthToken } from './accounts';

/** Nobody is signed in before the first call of a new account, and then the function decides. */
async function authorization(): Promise<Record<string, string>> {
  const token = await getAuthToken().catch(() => undefined);
  return token ? { Authorization: `Bearer ${token}` } : {};
}

const errorOf = (reply: unknown): unknown =>
  typeof reply === 'object' && reply !== null && 'errorMessage' in reply ? reply.errorMessage : undefined;

interface Call {
  readonly name: string;
  readonly request?: object | undefined;
  readonly useSecondEndpoint?: boolean;
  readonly signal?: AbortSignal;
}

async function post({ name, request, useSecondEndpoint = false, signal }: Call) {
  await waitEnvToBeDefined();
  const endpoint = useSecondEndpoint ? env.newLambdasEndpoint : env.lambdasEndpoint;
  const response = await fetch(`${endpoint}${name}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...(await authorization()) },
    ...(request && { body: JSON.stringify(request) }),
    ...(signal && { signal }),
  });
  return { response, body: await response.text() };
}

function replyIn<Reply>(body: string): Reply {
  const reply = JSON.parse(body);
  if (errorOf(reply)) throw errorOf(reply);
  return reply;
}

function reasonIn(body: string): unknown {
  try {
    return errorOf(JSON.parse(body));
  } catch {
    // Whatever stands between the function and the application answers in its own words.
    return undefined;
  }
}

/** Calls a server function and resolves with its reply. An error that it reports is thrown as a text. */
export async function callLambda<Reply>(name: string, request?: object, useSecondEndpoint = false): Promise<Reply> {
  const { response, body } = await post({ name, request, useSecondEndpoint });
  if (response.ok) return replyIn(body);
  throw reasonIn(body) || response.statusText || `HTTP ${response.status}`;
}

export const invokeLambda = callLambda;

/**
 * Calls a function that moves money. Only its own "no" is thrown as a text: after any other failure, such as a gateway's,
 * the work may have been done. The request ends with the signal.
 */
export async function callForMoney<Reply>(name: string, request: object, signal: AbortSignal): Promise<Reply> {
  const { response, body } = await post({ name, request, signal });
  if (response.ok) return replyIn(body);
  const refusal = response.status < 500 && reasonIn(body);
  throw refusal || new Error(`"${name}" has not answered: HTTP ${response.status}`);
}
