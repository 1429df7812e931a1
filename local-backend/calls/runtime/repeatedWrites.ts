import type { AddRoutes } from '../../backendContext';

const REQUEST_HEADER = 'x-alpinix-request-id';
const MAX_RESPONSES = 500;

/**
 * A phone silently sends a write again if the connection breaks before the response, and shows its
 * user only the response to the second one. So that one is the first response again.
 */
export const repeatedWrites: AddRoutes = ({ web }) => {
  const responses = new Map<string, Promise<Response>>();

  web.use('/api/*', async (call, next) => {
    const id = call.req.header(REQUEST_HEADER);
    if (!id || call.req.method === 'GET') return next();
    const { caller } = call.var;
    const key = `${typeof caller === 'string' ? '' : caller.account.id} ${id}`;
    const first = responses.get(key);
    if (first) return (await first).clone();

    const handled = next();
    responses.set(
      key,
      handled.then(() => call.res.clone()),
    );
    const [oldest = ''] = responses.keys();
    if (responses.size > MAX_RESPONSES) responses.delete(oldest);
    return handled;
  });
};
