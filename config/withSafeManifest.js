// Lets a release speak over https only, and takes out the payment library's way into the app for a
// feature that is not used here: any web page could open it.
const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

const UNUSED_ENTRY = 'com.reactnativestripesdk.StripeConnectDeepLinkInterceptorActivity';

/** @type {import('expo/config-plugins').ConfigPlugin} */
module.exports = (config) =>
  withAndroidManifest(config, (mod) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
    AndroidConfig.Manifest.ensureToolsAvailable(mod.modResults);
    // A debug build has a manifest of its own, which allows the local backend.
    application.$['android:usesCleartextTraffic'] = 'false';
    application.activity = [
      ...(application.activity ?? []),
      { $: { 'android:name': UNUSED_ENTRY, 'tools:node': 'remove' } },
    ];
    return mod;
  });
