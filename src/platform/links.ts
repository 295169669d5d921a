const isWebAddress = (address: string): boolean => /^(https?:\/)?\/[^/\\]/i.test(address);

/**
 * Shows a web address outside the application; one that begins with a slash is a page of its own server. Whatever else
 * an address from outside could start is left alone.
 */
export function openAddress(address: string): void {
  if (isWebAddress(address)) open(address, '_blank', 'noopener');
  else console.warn('Not a web address:', address);
}

/**
 * Shows the web address that a server is asked for, and fails when there is none. It is called within the tap itself:
 * an iPad opens no page later, so an empty one waits for the address.
 */
export async function openAnswer(ask: () => Promise<string>): Promise<void> {
  const page = open('', '_blank');
  try {
    const address = await ask();
    if (!isWebAddress(address)) throw new Error(`Not a web address: ${address}`);
    if (!page) return openAddress(address);
    page.opener = null;
    page.location.replace(address);
  } catch (error) {
    page?.close();
    throw error;
  }
}

export interface Link {
  readonly url: string;
}

/** A link into the application names what to open behind a "#". */
const linkOf = (url: string): Link | null => (new URL(url).hash.length > 1 ? { url } : null);

/** The link that started the application, or null. */
export const startLink = (): Link | null => linkOf(location.href);

/** Links that come while the application runs. The result ends that. */
export function onLink(listener: (link: Link) => void): () => void {
  const tell = ({ newURL }: HashChangeEvent) => {
    const link = linkOf(newURL);
    if (link) listener(link);
  };
  addEventListener('hashchange', tell);
  return () => removeEventListener('hashchange', tell);
}
