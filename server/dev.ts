import { createServer } from 'vite';
import { runServer } from './run';

// The page comes from its sources and is drawn anew when one of them changes.
runServer(async (server) => {
  const vite = await createServer({
    server: { middlewareMode: true, hmr: { server } },
    appType: 'spa',
    // The address and the sign-in stand there.
    clearScreen: false,
  });
  return { handle: vite.middlewares, close: () => vite.close() };
});
