import type { ExpoConfig } from 'expo/config';

import { readBuildSettings, resourceIdentity } from './config/buildSettings';

const settings = readBuildSettings();
const webHost = new URL(settings.TARNOVA_WEB_ORIGIN ?? 'http://localhost').host;
// The push service's own file. Without it the app builds and runs, but gets no push token.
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
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: [{ scheme: 'https', host: webHost }],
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
    // Photos come from the library only.
    ['expo-image-picker', { cameraPermission: false, microphonePermission: false }],
  ],
  runtimeVersion: { policy: 'appVersion' },
  extra: {
    resourceIdentity: resourceIdentity(settings),
    eas: { projectId: settings.TARNOVA_BUILD_PROJECT_ID },
  },
};

export default config;
