// `npm test`: everything that tells whether the project is sound. What only computes runs side by
// side; the tests that wait for a running app come afterwards, and have the processor almost alone.
import './support/requireNode.mjs';

import { stripVTControlCharacters } from 'node:util';

import { exportApp } from './support/build.mjs';
import { installChromium } from './support/chromium.mjs';
import { installPackages } from './support/packages.mjs';
import { bundleForPhone, compileForPhone } from './support/phoneBundle.mjs';
import { runTool } from './support/run.mjs';

const TEST_ORIGIN = 'https://tarnova.example';
const MOST_LINES = 400;
const LONGEST_LINE = 240;

await installPackages();

const results = [];
async function step(name, work) {
  const begin = Date.now();
  const { ok, output } = await work;
  const seconds = Math.round((Date.now() - begin) / 1000);
  console.log(`${ok ? '✓' : '✗'} ${name} (${seconds} s)`);
  results.push({ name, ok, output });
  return ok;
}

function roads(project) {
  return runTool('playwright', [
    'test',
    '--config',
    'e2e',
    '--project',
    project,
    '--reporter',
    'dot',
  ]);
}

async function buildForPhone() {
  const isBuilt = await step('Android bundle', bundleForPhone());
  if (isBuilt) await step('Android bytecode', compileForPhone());
  return isBuilt;
}

function checkTypes(project) {
  const memory = `.cache/${project}.tsbuildinfo`;
  return runTool('tsc', ['--project', project, '--incremental', '--tsBuildInfoFile', memory]);
}

/** Short enough to read, also when every test printed its whole screen. */
function shortened(output) {
  const lines = stripVTControlCharacters(output).trim().split('\n');
  const cut = lines.map((line) => line.slice(0, LONGEST_LINE));
  return (lines.length > MOST_LINES ? ['…', ...cut.slice(-MOST_LINES)] : cut).join('\n');
}

// The longest of all, on one core: the tests of the running app do not wait for it. Not cached, as
// what the rules say of a file depends on the types and imports of others.
const lint = step('Lint', runTool('eslint', ['.', '--max-warnings', '0']));

const [hasBrowser, hasBrowserBundle, hasPhoneBundle] = await Promise.all([
  step('Browser and fonts', installChromium()),
  step('Browser bundle', exportApp('web', 'dist/e2e', TEST_ORIGIN)),
  buildForPhone(),
  step(
    'Format',
    runTool('prettier', ['--check', '.', '--cache', '--cache-location', '.cache/format']),
  ),
  step('Types for Android', checkTypes('tsconfig.json')),
  step('Types for the browser', checkTypes('tsconfig.web.json')),
  step(
    'Unit tests',
    // With a longer limit, because everything else here runs beside them.
    runTool('jest', [
      ...['--silent', '--reporters', 'summary'],
      ...['--maxWorkers', '50%', '--testTimeout', '120000'],
    ]),
  ),
]);

if (hasPhoneBundle) await step('Phone tests', roads('phone'));
if (hasBrowser && hasBrowserBundle) await step('Browser tests', roads('browser'));
await lint;

const failed = results.filter(({ ok }) => !ok);
for (const { name, output } of failed) console.log(`\n--- ${name} ---\n${shortened(output)}`);
console.log(`\n${results.length - failed.length} passed, ${failed.length} failed`);
process.exit(failed.length > 0 ? 1 : 0);
