import { ORIGIN } from '../../e2e/support/browser';
import { exportApp } from '../support/build.mjs';
import { bundleForPhone } from '../support/phoneBundle.mjs';
import { giveUp } from '../support/run.mjs';

/** Builds the app, or the minimal app that it is compared with, and returns the build's folder. */
export async function buildApp(
  platform: 'android' | 'web',
  name: 'app' | 'bareApp',
): Promise<string> {
  const folder = `dist/bench/${platform}/${name}`;
  const [project, entry] = name === 'app' ? [] : [`scripts/bench/${name}`, 'index.tsx'];
  const { ok, output } = await (platform === 'web'
    ? exportApp(platform, folder, ORIGIN, project)
    : bundleForPhone(folder, project, entry));
  if (!ok) giveUp(`There is nothing to measure:\n${output}`);
  return folder;
}
