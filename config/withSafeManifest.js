// Allows only https connections in a release. Also removes an activity of the payment library for a
// feature that the app does not use: any web page could open it.
const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const UNUSED_ENTRY = 'com.reactnativestripesdk.StripeConnectDeepLinkInterceptorActivity';

/** @type {import('expo/config-plugins').ConfigPlugin} */
module.exports = (config) =>
  withAndroidManifest(config, (mod) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
    AndroidConfig.Manifest.ensureToolsAvailable(mod.modResults);
    // Debug builds have their own manifest, which allows http to the local backend.
    application.$['android:usesCleartextTraffic'] = 'false';
    const others = (application.activity ?? []).filter(
      (activity) => activity.$['android:name'] !== UNUSED_ENTRY,
    );
    application.activity = [
      ...others,
      { $: { 'android:name': UNUSED_ENTRY, 'tools:node': 'remove' } },
    ];
    return mod;
  });
