import { type Link, startLink } from '../platform/links';
import { getRegistration } from './localSettings';

/** The payment platform leads back by `#connect/<code>/<salon>`. */
function parseDeepLink(url: string) {
  const [, rest] = url.split('#connect/');
  const [code, state] = rest?.split('/') ?? [];
  return code && state ? { code, state } : undefined;
}

/**
 * The salon that comes back from its registration, and the code that it brings. A link counts only in the browser that
 * has begun it: one in a message could send what the salon earns to a stranger.
 */
export async function finishedRegistration(link?: Link) {
  const businessId = await getRegistration();
  const found = businessId ? parseDeepLink((link ?? startLink())?.url ?? '') : undefined;
  return found?.state === businessId ? found : undefined;
}
