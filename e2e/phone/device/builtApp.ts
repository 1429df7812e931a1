import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Script } from 'node:vm';

const FOLDER = join(__dirname, '..', '..', '..', 'dist', 'phone');

/** What an Android release contains: the bundle, and the app's configuration as JSON. */
export interface BuiltApp {
  script: Script;
  config: string;
}

const cache = new Map<string, BuiltApp>();

export function builtApp(folder = FOLDER): BuiltApp {
  const filename = join(folder, 'index.android.bundle');
  const built = cache.get(folder) ?? {
    script: new Script(readFileSync(filename, 'utf8'), { filename }),
    config: readFileSync(join(folder, 'app.config'), 'utf8'),
  };
  cache.set(folder, built);
  return built;
}
