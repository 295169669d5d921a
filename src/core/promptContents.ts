import { lazy } from 'react';
import type { AnyComponent } from './globalUI/records';

/** What a prompt shows in place of a text, by the prompt's `key`; one line each, loaded lazily. */
export const promptContents: Readonly<Record<string, AnyComponent>> = {
  NO_CONNECTION: lazy(() =>
    import('./connection/NoConnectionDetails').then((module) => ({ default: module.NoConnectionDetails })),
  ),
};
