import type { AnyComponent } from './globalUI/records';
import { lazyComponent } from './lazyComponent';

/** What a prompt shows in place of a text, by the prompt's `key`; one line each, loaded lazily. */
export const promptContents: Readonly<Record<string, AnyComponent>> = {
  NO_CONNECTION: lazyComponent(() => import('./connection/NoConnectionDetails'), 'NoConnectionDetails'),
};
