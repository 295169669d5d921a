import type { AnyComponent } from './globalUI/records';

/** What a prompt shows in place of a text, by the prompt's `key`; one line each, loaded lazily. */
export const promptContents: Readonly<Record<string, AnyComponent>> = {};
