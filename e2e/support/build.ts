import { execFileSync } from 'node:child_process';
import { join } from 'node:path';

import { test } from '@playwright/test';

test('builds the app, if it has changed', ({}, { project }) => {
  test.setTimeout(300_000);
  const script = join(__dirname, '..', '..', 'scripts', 'buildForTests.mjs');
  execFileSync('node', [script, project.metadata.target], { stdio: 'inherit' });
});
