/** Lets the application start without a network, from what `bundle.ts` has kept. */

/** After that, a server that doesn't answer counts as absent. */
const LONGEST_WAIT = 4000;

const page = new URL('./', location.href);
const settings = new URL('settings.json', page);

interface FetchEvent extends Event {
  readonly request: Request;
  respondWith(response: Promise<Response>): void;
}

/** What the server says counts; without it, what it said last. */
async function newest(request: Request, address: URL): Promise<Response> {
  try {
    const response = await fetch(request, { signal: AbortSignal.timeout(LONGEST_WAIT) });
    if (response.ok) return response;
  } catch {
    // No answer, so what was kept will do.
  }
  return (await caches.match(address.href)) ?? Response.error();
}

const kept = async (request: Request): Promise<Response> => (await caches.match(request)) ?? fetch(request);

const isFetch = (event: Event): event is FetchEvent => 'respondWith' in event;

addEventListener('fetch', (event) => {
  if (!isFetch(event)) return;
  const { request } = event;
  const { origin, pathname } = new URL(request.url);
  if (request.method !== 'GET' || origin !== page.origin) return;
  if (request.mode === 'navigate') event.respondWith(newest(request, page));
  else if (pathname === settings.pathname) event.respondWith(newest(request, settings));
  else if (pathname.startsWith(`${page.pathname}assets/`)) event.respondWith(kept(request));
});
