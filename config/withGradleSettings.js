// Settings of the Android build that differ from the project template's.
const { withGradleProperties } = require('expo/config-plugins');

const SETTINGS = {
  // With the template's 512 MB of metaspace, a release build runs out of memory.
  'org.gradle.jvmargs': '-Xmx4g -XX:MaxMetaspaceSize=1g',
  // The default of 6 MB is shared by everything that the app stores.
  AsyncStorage_db_size_in_MB: '50',
  // Only emulators need the two others, which make the APK much bigger.
  reactNativeArchitectures: 'armeabi-v7a,arm64-v8a',
};

/** @type {import('expo/config-plugins').ConfigPlugin} */
module.exports = (config) =>
  withGradleProperties(config, (mod) => {
    const others = mod.modResults.filter(
      (line) => line.type !== 'property' || !(line.key in SETTINGS),
    );
    const own = Object.entries(SETTINGS).map(([key, value]) => ({ type: 'property', key, value }));
    mod.modResults = [...others, ...own];
    return mod;
  });
