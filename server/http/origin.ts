import { X509Certificate } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import { hostname, networkInterfaces } from 'node:os';

/** The addresses by which tablets of the same network reach this machine. */
export function networkAddresses(): string[] {
  return Object.values(networkInterfaces())
    .flatMap((each) => each ?? [])
    .filter(({ internal, family }) => !internal && family === 'IPv4')
    .map(({ address }) => address);
}

/**
 * Finds the address under which a caller reaches the server. The name in a request is the caller's own claim, and
 * messages with links are built on it: only names that are known to be this machine's count.
 */
export function originFinder(ownAddress: string, certificate?: Buffer) {
  const issued = certificate && new X509Certificate(certificate);
  const scheme = issued ? 'https' : 'http';
  return (request: IncomingMessage): string => {
    const host = request.headers.host ?? '';
    const name = /^([\w.-]+|\[[\da-f:]+\])(:\d+)?$/i.exec(host)?.[1]?.toLowerCase();
    if (!name) return ownAddress;
    const own = ['localhost', '127.0.0.1', '[::1]', hostname().toLowerCase(), ...networkAddresses()];
    const isOwn = own.includes(name) || name === `${hostname().toLowerCase()}.local` || issued?.checkHost(name);
    return isOwn ? `${scheme}://${host}` : ownAddress;
  };
}
