// `npm start`: installs missing packages, builds the app, and runs it on the local backend.
import './support/requireNode.mjs';

import { createRequire } from 'node:module';

import { refreshWebBuild } from './support/build.mjs';
import { installPackages } from './support/packages.mjs';
import { requireFreePort } from './support/port.mjs';
import { giveUp } from './support/run.mjs';

const port = await requireFreePort();
await installPackages();
const { ok, output } = await refreshWebBuild('dist/web', `http://localhost:${port}`);
if (!ok) giveUp(`The app cannot be built:\n${output}`);

// Import this late, because the package may have been installed only just now.
const { register } = await import('tsx/cjs/api');
register();
process.argv.push('--port', port, '--open');
createRequire(import.meta.url)('../local-backend/main.ts');
