import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Script } from 'node:vm';

const FOLDER = join(__dirname, '..', '..', '..', 'dist', 'phone');

let read: { script: Script; config: string } | undefined;

/** What a release packs: the bundle, and the app's configuration as a JSON text. */
export function builtApp() {
  const filename = join(FOLDER, 'index.android.bundle');
  if (!existsSync(filename)) throw new Error('There is no bundle: run `npm run build:phone`.');
  return (read ??= {
    script: new Script(readFileSync(filename, 'utf8'), { filename }),
    config: readFileSync(join(FOLDER, 'app.config'), 'utf8'),
  });
}
