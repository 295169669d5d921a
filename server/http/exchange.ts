import type { IncomingMessage } from 'node:http';

/** One request, as endpoints see it. */
export interface Call {
  method: string;
  /** Decoded, with single slashes, and always with a leading one. */
  path: string;
  query: URLSearchParams;
  headers: IncomingMessage['headers'];
  /** The network address of the caller. */
  address: string;
  /** The address under which this caller can reach the server; safe to be written into messages. */
  origin: string;
  text(limit?: number): Promise<string>;
  /** The body as a record; a body that is none is refused. */
  record(limit?: number): Promise<Record<string, unknown>>;
}

export interface Answer {
  status?: number;
  headers?: Record<string, string>;
  json?: unknown;
  body?: string | Buffer;
}

/** Answers the calls that it knows and leaves the others to the next endpoint. */
export type Endpoint = (call: Call) => Answer | undefined | Promise<Answer | undefined>;

/** A request that is answered with an error status; the message goes to the caller. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message);
  }
}

/** The connection ends without a word, though the work is done. */
export class LostAnswer extends Error {}

export const megabyte = 1024 * 1024;

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** What all bodies that are on their way may hold together: strangers could fill the memory with what never ends. */
const mostHeld = 128 * megabyte;
/** What each part takes beside its text, be it one letter. */
const costOfPart = 512;

let heldByAll = 0;
/** Each refuses one body. The oldest comes first. */
const unfinished = new Set<(refusal: Refusal) => void>();

export function readText(request: IncomingMessage, limit = megabyte): Promise<string> {
  const chunks: Buffer[] = [];
  let size = 0;
  return new Promise((resolve, reject) => {
    const forget = () => {
      if (!unfinished.delete(refuse)) return;
      request.off('data', take);
      heldByAll -= size + chunks.length * costOfPart;
      chunks.length = 0;
    };
    const refuse = (reason: Error) => {
      forget();
      reject(reason);
    };
    const take = (chunk: Buffer) => {
      chunks.push(chunk);
      size += chunk.length;
      heldByAll += chunk.length + costOfPart;
      if (size > limit) refuse(new Refusal(413, 'The request is too large.'));
      for (const refuseOldest of unfinished) {
        if (heldByAll <= mostHeld) return;
        // To refuse the newest would shut out everybody else.
        refuseOldest(new Refusal(503, 'The server has too much to read. Try again.'));
      }
    };
    unfinished.add(refuse);
    request.on('data', take);
    request.on('end', () => {
      resolve(Buffer.concat(chunks).toString('utf8'));
      forget();
    });
    request.on('error', refuse);
  });
}

export function parseRecord(text: string): Record<string, unknown> {
  let value: unknown;
  try {
    value = text === '' ? {} : JSON.parse(text);
  } catch {
    throw new Refusal(400, 'The request is not valid JSON.');
  }
  if (!isRecord(value)) throw new Refusal(400, 'The request must be a JSON record.');
  return value;
}

/** The token of an `Authorization: Bearer` header. */
export function bearerToken(call: Call): string | undefined {
  return /^Bearer\s+(\S+)$/i.exec(call.headers.authorization ?? '')?.[1];
}
