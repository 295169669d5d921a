import { NoConnectionDetails } from './connection/NoConnectionDetails';
import type { AnyComponent } from './globalUI/records';

/** What a prompt shows in place of a text, by the prompt's `key`; one line each, loaded lazily if a connection is sure. */
export const promptContents: Readonly<Record<string, AnyComponent>> = {
  NO_CONNECTION: NoConnectionDetails,
};
