import { existsSync } from 'node:fs';

import { findChromium } from './findChromium.js';
import { run, runTool } from './run.mjs';

async function hasFont(pattern) {
  if (process.platform !== 'linux') return true;
  return (await run('fc-list', [pattern])).output.includes(':');
}

/** Installs what is missing of the browser and of a phone's fonts: Roboto, Chinese, the flags. */
export async function installChromium() {
  const packages = [
    ...(findChromium() ? [] : ['chromium']),
    ...((await hasFont('Roboto')) ? [] : ['fonts-roboto-unhinted']),
    ...((await hasFont(':lang=zh')) ? [] : ['fonts-noto-cjk']),
    ...((await hasFont(':charset=1f1ef')) ? [] : ['fonts-noto-color-emoji']),
  ];
  if (packages.length > 0 && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    const quiet = { DEBIAN_FRONTEND: 'noninteractive' };
    await run('apt-get', ['update'], quiet);
    await run('apt-get', ['install', '--yes', '--no-install-recommends', ...packages], quiet);
  }
  if (findChromium()) return { ok: true, output: '' };
  const { ok } = await runTool('playwright', ['install', 'chromium']);
  return { ok, output: 'There is no browser for the tests: install Chromium and start again.' };
}
