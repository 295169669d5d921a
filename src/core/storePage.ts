import { openAddress } from '../platform/links';
import { systemName } from '../platform/system';
import { env } from './environment';

/** The application's page in the store of the running system, when one is set. */
export const storePage = (): string | undefined => env.store?.[systemName]?.url || undefined;

export const openStorePage = (): void => {
  const address = storePage();
  if (address) openAddress(address);
};
