// `npm run build:phone`: the bundle that the phone tests run.
import { bundleForPhone } from './support/phoneBundle.mjs';
import { giveUp } from './support/run.mjs';

const { ok, output } = await bundleForPhone();
if (!ok) giveUp(output);
