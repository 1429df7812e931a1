import { Refusal } from '../core/refusal';
import { records, type State } from '../core/state';
import { MEDIA_ORIGIN, type StoredFile } from '../core/storedFile';
import type { Web } from './call';
import type { Signer } from './signer';

const HOUR_SECONDS = 3600;
const stored = records(() => new Map<string, StoredFile>());

/** The project's file storage. Paths begin with the name of their bucket. */
export class Files {
  readonly #makers: ((path: string) => StoredFile | undefined)[] = [];

  constructor(
    private readonly state: State,
    private readonly signer: Signer,
  ) {}

  put(path: string, file: StoredFile): void {
    stored(this.state).set(path, file);
  }

  get(path: string): StoredFile | undefined {
    const uploaded = stored(this.state).get(path);
    return this.#makers.reduce((file, make) => file ?? make(path), uploaded);
  }

  /** Adds files that are made whenever somebody asks for them. */
  addMaker(make: (path: string) => StoredFile | undefined): void {
    this.#makers.push(make);
  }

  /** An address that shows the file for an hour. */
  readUrl(path: string): string {
    return `${MEDIA_ORIGIN}/storage/v1/object/sign/${path}?token=${this.#token('read', path)}`;
  }

  /** An address, on the backend's own origin, that takes the file's bytes within an hour. */
  uploadPath(path: string): string {
    return `/storage/v1/object/upload/sign/${path}?token=${this.#token('upload', path)}`;
  }

  /** Refuses an address that was not signed for this use, or too long ago. */
  check(use: 'read' | 'upload', path: string, token = ''): void {
    const claims = this.signer.read(token);
    const isMeant = claims?.use === use && claims.url === path;
    const expiry = claims?.exp;
    if (!isMeant) throw storageRefusal('400', 'InvalidJWT', 'signature verification failed');
    if (typeof expiry !== 'number' || expiry * 1000 < Date.now()) {
      throw storageRefusal('400', 'InvalidJWT', '"exp" claim timestamp check failed');
    }
  }

  #token(use: 'read' | 'upload', url: string): string {
    return this.signer.sign({ use, url, exp: Math.floor(Date.now() / 1000) + HOUR_SECONDS });
  }
}

/** The storage service says 400 whatever happened; the real status stands in the body. */
function storageRefusal(statusCode: string, error: string, message: string): Refusal {
  return new Refusal(400, { statusCode, error, message });
}

/** The file, or the part that a video player asks for. */
function fileAnswer({ type, bytes }: StoredFile, range = ''): Response {
  const headers = { 'content-type': type, 'accept-ranges': 'bytes' };
  const [, first, last] = /^bytes=(\d+)-(\d*)$/.exec(range) ?? [];
  if (!first) return new Response(bytes, { headers });
  const part = bytes.slice(Number(first), last ? Number(last) + 1 : bytes.length);
  const end = Number(first) + part.length - 1;
  return new Response(part, {
    status: 206,
    headers: { ...headers, 'content-range': `bytes ${first}-${end}/${bytes.length}` },
  });
}

export function serveFiles(web: Web, files: Files): void {
  web.get('/storage/v1/object/sign/:path{.+}', (call) => {
    const path = call.req.param('path');
    files.check('read', path, call.req.query('token'));
    const file = files.get(path);
    if (!file) throw storageRefusal('404', 'not_found', 'Object not found');
    return fileAnswer(file, call.req.header('range'));
  });

  web.put('/storage/v1/object/upload/sign/:path{.+}', async (call) => {
    const path = call.req.param('path');
    files.check('upload', path, call.req.query('token'));
    // No address is signed for replacing: a file that was checked stays the file that was checked.
    if (files.get(path)) {
      throw storageRefusal('409', 'Duplicate', 'The resource already exists');
    }
    files.put(path, {
      type: call.req.header('content-type') ?? 'application/octet-stream',
      bytes: new Uint8Array(await call.req.arrayBuffer()),
    });
    return Response.json({ Key: path });
  });
}
