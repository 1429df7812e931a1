// An in-memory version of a browser's cache storage, with the functions that files.web.ts uses.
// Import it before that module.
const entries = new Map<string, { request: Request; response: Response }>();

const cache = {
  async keys(url?: string) {
    const requests = [...entries.values()].map(({ request }) => request);
    return url ? requests.filter((request) => request.url === url) : requests;
  },
  match: async (url: string) => entries.get(url)?.response.clone(),
  put: async (request: Request, response: Response) => {
    entries.set(request.url, { request, response });
  },
  delete: async (url: string) => entries.delete(url),
};

let objectUrls = 0;
URL.createObjectURL = () => `blob:${++objectUrls}`;
URL.revokeObjectURL = () => undefined;
Object.assign(globalThis, { caches: { open: async () => cache } });
