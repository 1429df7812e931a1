import { ORIGIN } from '../../e2e/support/browser';
import { exportApp } from '../support/build.mjs';
import { giveUp } from '../support/run.mjs';

/** Builds the app, or the bare one that it is measured against, and gives its folder. */
export async function buildApp(
  platform: 'android' | 'web',
  name: 'app' | 'bareApp',
): Promise<string> {
  const folder = `dist/bench/${platform}/${name}`;
  const project = name === 'app' ? '.' : `scripts/bench/${name}`;
  const { ok, output } = await exportApp(platform, folder, ORIGIN, project);
  if (!ok) giveUp(`There is nothing to measure:\n${output}`);
  return folder;
}
