import { env } from '../core/environment';
import { fetch } from '../data/database';

interface PageOfSalon {
  readonly slug?: string;
  readonly countryCode: string;
}

/** The short address of the salon's public page. The empty text when it has none. */
export async function fetchShortLink({ slug, countryCode }: PageOfSalon): Promise<string> {
  const base = countryCode === 'DE' ? env.germanHostName : env.hostName;
  if (!slug || !env.hasPublicPages || !base) return '';
  const code = await fetch(`tiny_urls/slugs/${slug}`);
  return typeof code === 'string' && code !== '' ? `${base}/t/${code}` : '';
}
