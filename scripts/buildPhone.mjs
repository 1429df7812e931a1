// `npm run build:phone`: builds the bundle that the tests on the simulated phone run.
import { bundleForPhone } from './support/phoneBundle.mjs';
import { giveUp } from './support/run.mjs';

const { ok, output } = await bundleForPhone();
if (!ok) giveUp(output);
