import { Refusal } from '../core/Refusal';
import { records, type State } from '../core/State';
import { MEDIA_ORIGIN, type StoredFile } from '../core/storedFile';
import type { Web } from './call';
import type { Signer } from './Signer';

const HOUR_SECONDS = 3600;
const stored = records(() => new Map<string, StoredFile>());

/** The hosted project's file storage. Each path begins with the name of its bucket. */
export class Files {
  private readonly generators: ((path: string) => StoredFile | undefined)[] = [];

  constructor(
    private readonly state: State,
    private readonly signer: Signer,
  ) {}

  put(path: string, file: StoredFile): void {
    stored(this.state).set(path, file);
  }

  get(path: string): StoredFile | undefined {
    const uploaded = stored(this.state).get(path);
    return this.generators.reduce((file, generate) => file ?? generate(path), uploaded);
  }

  /** Adds files that are generated when they are requested. */
  addGenerator(generate: (path: string) => StoredFile | undefined): void {
    this.generators.push(generate);
  }

  /** A URL at which the file can be read for an hour. */
  readUrl(path: string): string {
    return `${MEDIA_ORIGIN}/storage/v1/object/sign/${path}?token=${this.token('read', path)}`;
  }

  /** A path, on the backend's own origin, to which the file can be uploaded for an hour. */
  uploadPath(path: string): string {
    return `/storage/v1/object/upload/sign/${path}?token=${this.token('upload', path)}`;
  }

  /** Throws unless the token was signed for this use of this path and has not expired. */
  check(use: 'read' | 'upload', path: string, token = ''): void {
    const claims = this.signer.read(token);
    const isValid = claims?.use === use && claims.url === path;
    const expiry = claims?.exp;
    if (!isValid) throw storageRefusal('400', 'InvalidJWT', 'signature verification failed');
    if (typeof expiry !== 'number' || expiry * 1000 < Date.now()) {
      throw storageRefusal('400', 'InvalidJWT', '"exp" claim timestamp check failed');
    }
  }

  private token(use: 'read' | 'upload', url: string): string {
    return this.signer.sign({ use, url, exp: Math.floor(Date.now() / 1000) + HOUR_SECONDS });
  }
}

/**
 * The real storage service always responds with status 400 and puts the actual one into the body.
 */
function storageRefusal(statusCode: string, error: string, message: string): Refusal {
  return new Refusal(400, { statusCode, error, message });
}

/** Returns the file, or only the requested byte range, as video players need it. */
function fileResponse({ type, bytes }: StoredFile, range = ''): Response {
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
    return fileResponse(file, call.req.header('range'));
  });

  web.put('/storage/v1/object/upload/sign/:path{.+}', async (call) => {
    const path = call.req.param('path');
    files.check('upload', path, call.req.query('token'));
    // An upload URL must not allow replacing a file that has already been checked.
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
