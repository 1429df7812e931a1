// The project template signs releases with its debug key, which everybody has. Without that line a
// release is unsigned until the build service or its maker signs it with the owner's key.
const { withAppBuildGradle } = require('expo/config-plugins');

const RELEASE_SIGNING =
  /(buildTypes \{[^]*?release \{[^}]*?)\n *signingConfig signingConfigs\.debug/;

/** @type {import('expo/config-plugins').ConfigPlugin} */
module.exports = (config) =>
  withAppBuildGradle(config, (mod) => {
    mod.modResults.contents = mod.modResults.contents.replace(RELEASE_SIGNING, '$1');
    return mod;
  });
