import type { IncomingMessage, ServerResponse } from 'node:http';
import type { Socket } from 'node:net';
import { InvalidData } from '../database/paths';
import { type Answer, type Call, type Endpoint, LostAnswer, parseRecord, Refusal, readText } from './exchange';
import type { Origins } from './origin';

function callOf(request: IncomingMessage, origins: Origins): Call {
  if (origins.isForeign(request)) throw new Refusal(403, 'Open BrivanePro by the address of its machine.');
  // The address is only taken apart here; the host in it is never used.
  const target = (request.url ?? '/').replace(/^\/+/, '/');
  const [rawPath = '/', ...rest] = target.split('?');
  let path: string;
  try {
    path = decodeURIComponent(rawPath).replace(/\/+/g, '/');
  } catch {
    throw new Refusal(400, 'The address is not valid.');
  }
  if (!path.startsWith('/') || path.includes('\0')) throw new Refusal(400, 'The address is not valid.');
  return {
    method: request.method ?? 'GET',
    path,
    query: new URLSearchParams(rest.join('?')),
    headers: request.headers,
    address: request.socket.remoteAddress ?? '',
    get origin() {
      return origins.of(request);
    },
    text: (limit) => readText(request, limit),
    record: async (limit) => parseRecord(await readText(request, limit)),
  };
}

function send(request: IncomingMessage, response: ServerResponse, answer: Answer) {
  const isJson = 'json' in answer;
  const content = isJson ? JSON.stringify(answer.json ?? null) : (answer.body ?? '');
  // A file is sent as it lies in memory: a copy for each answer that nobody reads would fill it.
  const body = typeof content === 'string' ? Buffer.from(content) : content;
  response.writeHead(answer.status ?? 200, {
    'X-Content-Type-Options': 'nosniff',
    'Cache-Control': 'no-store',
    ...(isJson ? { 'Content-Type': 'application/json; charset=utf-8' } : {}),
    ...(answer.status === 304 ? {} : { 'Content-Length': body.length }),
    // What was not read of a refused body would be taken for the next request.
    ...(request.complete ? {} : { Connection: 'close' }),
    ...answer.headers,
  });
  response.end(request.method === 'HEAD' ? undefined : body);
}

/** Browsers wait for an answer before they ask more. Strangers who read none must not fill the memory. */
const mostUnanswered = 20;
const unanswered = new WeakMap<Socket, Set<ServerResponse>>();

function isAskingTooMuch({ socket }: IncomingMessage, response: ServerResponse): boolean {
  const answers = unanswered.get(socket) ?? new Set();
  unanswered.set(socket, answers.add(response));
  response.once('close', () => answers.delete(response));
  const isTooMuch = answers.size > mostUnanswered;
  if (isTooMuch) socket.destroy();
  return isTooMuch;
}

function refusalFor(error: unknown): Refusal {
  if (error instanceof Refusal) return error;
  return error instanceof InvalidData
    ? new Refusal(400, error.message)
    : new Refusal(500, 'The server could not do this.');
}

/** Gives each request to the first endpoint that answers it. */
export function serveEndpoints(
  endpoints: readonly Endpoint[],
  origins: Origins,
  otherwise: (request: IncomingMessage, response: ServerResponse) => void,
) {
  return async (request: IncomingMessage, response: ServerResponse) => {
    if (isAskingTooMuch(request, response)) return;
    try {
      const call = callOf(request, origins);
      for (const endpoint of endpoints) {
        const answer = await endpoint(call);
        if (answer) return send(request, response, answer);
      }
      otherwise(request, response);
    } catch (error) {
      if (request.destroyed && !request.complete) return;
      if (error instanceof LostAnswer) return response.destroy();
      const refusal = refusalFor(error);
      // The query is left out: some clients carry keys in it.
      if (refusal.status === 500) console.error(`${request.method} ${request.url?.split('?')[0]} failed:`, error);
      if (response.headersSent) response.destroy();
      else send(request, response, { status: refusal.status, json: { errorMessage: refusal.message } });
    }
  };
}
