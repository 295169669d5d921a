/** Tells at once, and at every change, whether the device has a network. The result ends that. */
export function onNetworkStatus(listener: (isConnected: boolean) => void): () => void {
  const tell = () => listener(navigator.onLine);
  addEventListener('online', tell);
  addEventListener('offline', tell);
  const first = setTimeout(tell);
  return () => {
    clearTimeout(first);
    removeEventListener('online', tell);
    removeEventListener('offline', tell);
  };
}

const LONGEST_ANSWER = 5000;

/** Asks the server of the application now. Any answer tells that the internet can be reached. */
export const isReachable = (): Promise<boolean> =>
  fetch('build.json', { cache: 'no-store', signal: AbortSignal.timeout(LONGEST_ANSWER) }).then(
    () => true,
    () => false,
  );
