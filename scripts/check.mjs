// `npm test`: runs all checks. Checks that only compute run side by side. The end-to-end tests wait
// for a running app, so they run afterwards, with most of the processor for themselves.
import './support/requireNode.mjs';

import { stripVTControlCharacters } from 'node:util';

import { refreshWebBuild } from './support/build.mjs';
import { installChromium } from './support/chromium.mjs';
import { installPackages } from './support/packages.mjs';
import { compileForPhone, refreshPhoneBundle } from './support/phoneBundle.mjs';
import { runTool } from './support/run.mjs';

const TEST_ORIGIN = 'https://tarnova.example';
const MAX_LINES = 400;
const MAX_LINE_LENGTH = 240;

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

function endToEndTests(project) {
  return runTool('@playwright/test/cli.js', [
    'test',
    '--project',
    project,
    '--reporter',
    'dot',
    // Recording each test takes time. To get its trace, run a failed test alone.
    '--trace',
    'off',
  ]);
}

async function buildForPhone() {
  const isBuilt = await step('Android bundle', refreshPhoneBundle());
  if (isBuilt) await step('Android bytecode', compileForPhone());
  return isBuilt;
}

function checkTypes(project) {
  const buildInfo = `.cache/${project}.tsbuildinfo`;
  return runTool('typescript/bin/tsc', [
    '--project',
    project,
    '--incremental',
    '--tsBuildInfoFile',
    buildInfo,
  ]);
}

/** Shortens the output, because a failed test can print a whole screen. */
function shortened(output) {
  const lines = stripVTControlCharacters(output).trim().split('\n');
  const cut = lines.map((line) => line.slice(0, MAX_LINE_LENGTH));
  return (lines.length > MAX_LINES ? ['…', ...cut.slice(-MAX_LINES)] : cut).join('\n');
}

// Lint takes longest and uses one core, so the end-to-end tests start without waiting for it. It
// has no cache, because some rules depend on the types and imports of other files.
const lint = step('Lint', runTool('eslint/bin/eslint.js', ['.', '--max-warnings', '0']));

const [hasBrowser, hasBrowserBundle, hasPhoneBundle] = await Promise.all([
  step('Browser and fonts', installChromium()),
  step('Browser bundle', refreshWebBuild('dist/e2e', TEST_ORIGIN)),
  buildForPhone(),
  step(
    'Format',
    runTool('prettier/bin/prettier.cjs', [
      '--check',
      '.',
      '--cache',
      '--cache-location',
      '.cache/format',
    ]),
  ),
  step('Types for Android', checkTypes('tsconfig.json')),
  step('Types for the browser', checkTypes('tsconfig.web.json')),
  step(
    'Unit tests',
    // The time limit is longer than usual, because all other checks run at the same time.
    runTool('jest/bin/jest.js', [
      ...['--silent', '--reporters', 'summary'],
      ...['--maxWorkers', '75%', '--testTimeout', '120000'],
    ]),
  ),
]);

if (hasPhoneBundle) await step('Phone tests', endToEndTests('phone'));
if (hasBrowser && hasBrowserBundle) await step('Browser tests', endToEndTests('browser'));
await lint;

const failed = results.filter(({ ok }) => !ok);
for (const { name, output } of failed) console.log(`\n--- ${name} ---\n${shortened(output)}`);
console.log(`\n${results.length - failed.length} passed, ${failed.length} failed`);
process.exit(failed.length > 0 ? 1 : 0);
