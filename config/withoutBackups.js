// Excludes the app's data from backups and from the transfer to a new phone. Since Android 12,
// `allowBackup` no longer prevents that transfer, so these rules are needed.
const { mkdirSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');
const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

const NAME = 'data_extraction_rules';
const NOTHING = ['root', 'file', 'database', 'sharedpref', 'external']
  .map((domain) => `    <exclude domain="${domain}" path="." />`)
  .join('\n');
const RULES = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
  <cloud-backup>
${NOTHING}
  </cloud-backup>
  <device-transfer>
${NOTHING}
  </device-transfer>
</data-extraction-rules>
`;

function nameRules(mod) {
  const application = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
  application.$['android:dataExtractionRules'] = `@xml/${NAME}`;
  return mod;
}

function writeRules(mod) {
  const folder = join(mod.modRequest.platformProjectRoot, 'app/src/main/res/xml');
  mkdirSync(folder, { recursive: true });
  writeFileSync(join(folder, `${NAME}.xml`), RULES);
  return mod;
}

/** @type {import('expo/config-plugins').ConfigPlugin} */
module.exports = (config) =>
  withDangerousMod(withAndroidManifest(config, nameRules), ['android', writeRules]);
