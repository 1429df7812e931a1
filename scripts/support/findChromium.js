const { existsSync } = require('node:fs');
const { delimiter, join } = require('node:path');

// The headless shell has no windows to render and needs a third less of the processor.
const NAMES = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];

/**
 * Finds an installed browser for the tests. If there is none, Playwright uses the one that it
 * installed itself.
 */
function findChromium() {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return NAMES.flatMap((name) => folders.map((folder) => join(folder, name))).find(existsSync);
}

module.exports = { findChromium };
