// The project template signs releases with its debug key, which is public. This removes that line,
// so a release stays unsigned until it is signed with the owner's key.
const { withAppBuildGradle } = require('expo/config-plugins');

const RELEASE_SIGNING =
  /(buildTypes \{[^]*?release \{[^}]*?)\n *signingConfig signingConfigs\.debug/;

/** @type {import('expo/config-plugins').ConfigPlugin} */
module.exports = (config) =>
  withAppBuildGradle(config, (mod) => {
    mod.modResults.contents = mod.modResults.contents.replace(RELEASE_SIGNING, '$1');
    return mod;
  });
