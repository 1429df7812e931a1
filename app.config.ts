import type { ExpoConfig } from 'expo/config';

import { readBuildSettings, resourceIdentity } from './config/buildSettings';
import { claimedPaths } from './config/claimedPaths';

const settings = readBuildSettings();
const webHost = new URL(settings.TARNOVA_WEB_ORIGIN).hostname;
// The configuration file of the push service. Without it the app runs, but gets no push token.
const googleServicesFile = process.env.TARNOVA_PUSH_SERVICES_FILE;

const config: ExpoConfig = {
  name: 'Tarnova',
  slug: settings.TARNOVA_BUILD_SLUG || 'tarnova',
  owner: settings.TARNOVA_BUILD_OWNER || 'tarnova',
  version: '1.0.0',
  scheme: 'tarnova',
  platforms: ['android', 'web'],
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  icon: './assets/icon.png',
  android: {
    package: 'com.tarnova.app',
    versionCode: 1,
    ...(googleServicesFile && { googleServicesFile }),
    adaptiveIcon: {
      foregroundImage: './assets/mark.png',
      backgroundImage: './assets/icon-background.png',
      monochromeImage: './assets/mark.png',
    },
    allowBackup: false,
    // Libraries and the project template request these, but the app does not need them. The system's
    // photo picker needs no permission.
    blockedPermissions: [
      'CAMERA',
      'READ_EXTERNAL_STORAGE',
      'RECORD_AUDIO',
      'SYSTEM_ALERT_WINDOW',
      'WRITE_EXTERNAL_STORAGE',
    ].map((name) => `android.permission.${name}`),
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: claimedPaths.map((place) => ({ scheme: 'https', host: webHost, ...place })),
      },
    ],
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/icon.png' },
  plugins: [
    [
      'expo-splash-screen',
      { image: './assets/mark.png', imageWidth: 260, backgroundColor: '#2B62D9' },
    ],
    [
      'expo-notifications',
      {
        icon: './assets/notification-icon.png',
        color: '#075FA8',
        defaultChannel: 'bookings-private-v1',
      },
    ],
    // Photos are chosen from the library; the app has no camera.
    ['expo-image-picker', { cameraPermission: false, microphonePermission: false }],
    './config/withoutBackups',
    './config/withoutDebugKey',
    './config/withSafeManifest',
    './config/withLaunchLinks',
    './config/withGradleSettings',
  ],
  runtimeVersion: { policy: 'appVersion' },
  // A release needs its channel for the version check. It does not download updates.
  ...(settings.TARNOVA_ENVIRONMENT !== 'development' && {
    updates: {
      url: `https://u.expo.dev/${settings.TARNOVA_BUILD_PROJECT_ID}`,
      requestHeaders: { 'expo-channel-name': settings.TARNOVA_BUILD_PROFILE },
      checkAutomatically: 'NEVER',
    },
  }),
  extra: {
    // Otherwise the development server takes src/app for the pages of a router.
    router: { root: 'src/app' },
    resourceIdentity: resourceIdentity(settings),
    eas: { projectId: settings.TARNOVA_BUILD_PROJECT_ID },
  },
};

export default config;
