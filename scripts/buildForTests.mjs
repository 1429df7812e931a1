// Builds what the end-to-end tests run, if it has changed: `browser` or `phone`.
import { refreshWebBuild } from './support/build.mjs';
import { refreshPhoneBundle } from './support/phoneBundle.mjs';
import { giveUp } from './support/run.mjs';

const [, , target] = process.argv;
const { ok, output } =
  target === 'phone'
    ? await refreshPhoneBundle()
    : await refreshWebBuild('dist/e2e', 'https://tarnova.example');
if (!ok) giveUp(output);
