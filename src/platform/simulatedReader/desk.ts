/*
 * Sends named requests to the platform as JSON posts and types each answer by the request's name.
 * `Calls` pairs requests with answers, `Ask` turns that into one generic signature, and `openDesk`
 * makes the function that fulfils it. The token lives in the closure, shared by all requests of
 * one desk until `forget` drops it.
 */
import type { Reader } from '../cardReaders';

/** The devices of a salon and the platform behind them, as the embedded back end plays them. */

export interface Device extends Reader {
  readonly status: 'online' | 'offline';
  readonly hasUpdate: boolean;
}

/**
 * The keys are also the last part of the address that `post` builds, so renaming one changes the
 * request.
 */
interface Calls {
  readonly find: { request: object; answer: { readers: readonly Device[] } };
  readonly devices: { request: object; answer: { readers: readonly Device[] } };
  readonly connect: { request: { readerId: string }; answer: { reader: Device; connection: string } };
  readonly check: { request: Connected; answer: { isConnected: boolean } };
  readonly leave: { request: Connected; answer: object };
  readonly switch: { request: { readerId: string; isOn: boolean }; answer: object };
  readonly update: { request: { readerId: string }; answer: object };
  readonly offer: { request: object; answer: { code: string } };
  readonly payment: { request: { secret: string }; answer: { id: string; amount: number; asksForTip: boolean } };
  readonly authorise: {
    request: { paymentIntentId: string; readMethod: string; isDeclined: boolean; tip: number };
    answer: { paymentIntent?: { id: string }; isDeclined?: boolean };
  };
}

export interface Connected {
  readonly readerId: string;
  readonly connection: string;
}

/**
 * Thrown when the platform has answered with a failure. `failure` in readers.ts relies on the
 * class to tell this from a request that got no answer.
 */
export class DeskRefusal extends Error {}

export type Ask = <Name extends keyof Calls>(
  name: Name,
  request: Calls[Name]['request'],
) => Promise<Calls[Name]['answer']>;

/** Asks with a connection token, and with a new one when that has become too old. */
export function openDesk(fetchToken: () => Promise<string>) {
  let token: string | undefined;
  const post = (name: string, request: object) =>
    fetch(new URL(`card-readers/${name}`, document.baseURI), {
      method: 'POST',
      headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
      body: JSON.stringify(request),
    });
  const ask: Ask = async (name, request) => {
    token ??= await fetchToken();
    let response = await post(name, request);
    // Tries once more only: a second 401 falls through to the refusal below.
    if (response.status === 401) {
      token = await fetchToken();
      response = await post(name, request);
    }
    const answer = await response.json();
    if (!response.ok) throw new DeskRefusal(answer.errorMessage ?? response.statusText);
    return answer;
  };
  return {
    ask,
    forget: () => {
      token = undefined;
    },
  };
}
