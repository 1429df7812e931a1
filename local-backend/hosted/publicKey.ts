/*
 * Checks the `apikey` header ahead of the handlers and stamps the version on sign-in responses.
 * Hono runs handlers in registration order, so call this before adding the routes.
 */
import { Refusal } from '../core/Refusal';
import type { Web } from './call';
import { SIGN_IN_API_VERSION } from './signInResponses';

/** Refuses requests without the project's public API key, as the hosted project does. */
export function requirePublicKey(web: Web, publicKey: string): void {
  for (const path of ['/auth/v1/*', '/rest/v1/*']) {
    web.use(path, async (call, next) => {
      // A link opened in a browser cannot carry the `apikey` header.
      const isMailedLink = call.req.method === 'GET' && call.req.path === '/auth/v1/verify';
      if (!isMailedLink && call.req.header('apikey') !== publicKey) {
        throw new Refusal(401, { message: 'Invalid API key' });
      }
      await next();
    });
  }
  web.use('/auth/v1/*', async (call, next) => {
    await next();
    call.header('x-supabase-api-version', SIGN_IN_API_VERSION);
  });
}
