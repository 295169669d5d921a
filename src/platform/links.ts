/**
 * Shows a web address outside the application; one that begins with a slash is a page of its own server. Whatever else
 * an address from outside could start is left alone.
 */
export function openAddress(address: string): void {
  if (/^(https?:\/)?\/[^/\\]/i.test(address)) open(address, '_blank', 'noopener');
  else console.warn('Not a web address:', address);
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
