import { indexedDBLocalPersistence } from 'firebase/auth';
import type { Settings } from '../settings';
import { FirebaseClient } from './client';
import type { FromWorker, ToWorker } from './protocol';
import { serve } from './serve';

const settings = new Promise<Settings>((resolve) => {
  addEventListener('message', ({ data }: MessageEvent<Settings>) => resolve(data), { once: true });
});

const handle = serve(
  async (tell) => new FirebaseClient(await settings, indexedDBLocalPersistence, tell),
  (message: FromWorker) => postMessage(message),
);

settings.then(() => addEventListener('message', ({ data }: MessageEvent<ToWorker>) => handle(data)));

// The page speaks first when it knows that somebody listens.
postMessage('loaded');
