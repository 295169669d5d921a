/** The payment platform leads back by `#connect/<code>/<salon>`. */
export function parseDeepLink(url: string) {
  const [, rest] = url.split('#connect/');
  const [code, state] = rest?.split('/') ?? [];
  return code && state ? { code, state } : undefined;
}
