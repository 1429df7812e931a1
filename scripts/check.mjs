// `npm test`: everything that tells whether the project is sound, side by side.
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

const roads = (project) => runTool('playwright', ['test', '--config', 'e2e', '--project', project]);

async function browserTests(bundle) {
  const [hasBundle, browser] = await Promise.all([bundle, installChromium()]);
  if (!hasBundle) return { ok: false, output: 'There is no browser bundle to test.' };
  return browser.ok ? roads('browser') : browser;
}

async function phoneChecks() {
  if (!(await step('Android bundle', bundleForPhone()))) return;
  await Promise.all([
    step('Android bytecode', compileForPhone()),
    step('Phone tests', roads('phone')),
  ]);
}

const bundle = step('Browser bundle', exportApp('web', 'dist/e2e', TEST_ORIGIN));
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

await Promise.all([
  step('Format', runTool('prettier', ['--check', '.'])),
  step('Lint', runTool('eslint', ['.', '--max-warnings', '0'])),
  step('Types for Android', checkTypes('tsconfig.json')),
  step('Types for the browser', checkTypes('tsconfig.web.json')),
  step('Unit tests', runTool('jest', ['--silent', '--reporters', 'summary'])),
  phoneChecks(),
  bundle,
  step('Browser tests', browserTests(bundle)),
]);

const failed = results.filter(({ ok }) => !ok);
for (const { name, output } of failed) console.log(`\n--- ${name} ---\n${shortened(output)}`);
console.log(`\n${results.length - failed.length} passed, ${failed.length} failed`);
process.exit(failed.length > 0 ? 1 : 0);
