export type ApplicationState = 'active' | 'background';

const current = (): ApplicationState => (document.visibilityState === 'visible' ? 'active' : 'background');

/** Tells when the application comes to the front and when it leaves it. The result ends that. */
export function onApplicationState(listener: (state: ApplicationState) => void): () => void {
  const tell = () => listener(current());
  document.addEventListener('visibilitychange', tell);
  return () => document.removeEventListener('visibilitychange', tell);
}
