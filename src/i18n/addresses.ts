import type { Translate } from './translation';

/** The address that a text holds; absent where the language, or the deployment, has none. */
export function addressIn(translate: Translate, path: string): string | undefined {
  const text = translate(path);
  return /^https?:\/\//.test(text) ? text : undefined;
}
