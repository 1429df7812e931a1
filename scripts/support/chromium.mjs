import { existsSync } from 'node:fs';

import { findChromium } from './findChromium.js';
import { run, runTool } from './run.mjs';

const SHELL = 'chromium-headless-shell';

async function hasFont(pattern) {
  if (process.platform !== 'linux') return true;
  return (await run('fc-list', [pattern])).output.includes(':');
}

function apt(...args) {
  return run('apt-get', args, { DEBIAN_FRONTEND: 'noninteractive' });
}

/** Installs the browser and the fonts of a phone (Roboto, Chinese, emoji) if they are missing. */
export async function installChromium() {
  const packages = [
    ...(findChromium()?.endsWith(SHELL) ? [] : [SHELL]),
    ...((await hasFont('Roboto')) ? [] : ['fonts-roboto-unhinted']),
    ...((await hasFont(':lang=zh')) ? [] : ['fonts-noto-cjk']),
    ...((await hasFont(':charset=1f1ef')) ? [] : ['fonts-noto-color-emoji']),
  ];
  if (packages.length > 0 && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    await apt('update');
    // Install them one by one, because some systems do not have all of these packages.
    for (const name of packages) await apt('install', '--yes', '--no-install-recommends', name);
  }
  if (findChromium()) return { ok: true, output: '' };
  const { ok } = await runTool('@playwright/test/cli.js', ['install', '--only-shell', 'chromium']);
  return { ok, output: 'There is no browser for the tests: install Chromium and start again.' };
}
