import { X509Certificate } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import { isIP } from 'node:net';
import { hostname, networkInterfaces } from 'node:os';

/** The addresses by which tablets of the same network reach this machine. */
export function networkAddresses(): string[] {
  return Object.values(networkInterfaces())
    .flatMap((each) => each ?? [])
    .filter(({ internal, family }) => !internal && family === 'IPv4')
    .map(({ address }) => address);
}

/** Names that only a network of its own gives: nobody can register them. */
const isPrivateName = (name: string) =>
  !name.includes('.') || /\.(local|localhost|lan|home|home\.arpa|internal|fritz\.box)$/.test(name);

const isAddress = (name: string) => name.startsWith('[') || isIP(name) > 0;

/**
 * What the address in a request is worth. It is the caller's own claim, and a page on the Internet can bring browsers
 * of the salon to call this machine, even under a name of that page.
 */
export function createOrigins(ownAddress: string, certificate?: Buffer) {
  const issued = certificate && new X509Certificate(certificate);
  const machine = hostname().toLowerCase();
  const ownNames = [new URL(ownAddress).hostname, 'localhost', '127.0.0.1', '[::1]', machine, `${machine}.local`];

  const nameIn = ({ headers }: IncomingMessage) =>
    /^([\w.-]+|\[[\da-f:]+\])(:\d+)?$/i.exec(headers.host ?? '')?.[1]?.toLowerCase() ?? '';
  const isOwn = (name: string) =>
    ownNames.includes(name) || networkAddresses().includes(name) || issued?.checkHost(name) !== undefined;

  return {
    /** The address under which the caller reaches the server; safe to be written into messages. */
    of: (request: IncomingMessage): string =>
      isOwn(nameIn(request)) ? `${issued ? 'https' : 'http'}://${request.headers.host}` : ownAddress,

    /** Whether a page that is not this server's own sent the request. */
    isForeign(request: IncomingMessage): boolean {
      const { origin, host } = request.headers;
      if (origin !== undefined && !origin.endsWith(`//${host}`)) return true;
      const name = nameIn(request);
      // With a certificate, the browser itself checks the name.
      if (issued) return false;
      return name === '' || (!isAddress(name) && !isPrivateName(name) && !isOwn(name));
    },
  };
}

export type Origins = ReturnType<typeof createOrigins>;
