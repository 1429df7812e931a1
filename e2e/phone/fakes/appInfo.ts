import type { Device } from '../device/Device';

/** The constants of the installed build and of the phone. */
export function appInfo(device: Device) {
  const { config } = device.build;
  const { name, version, android, updates } = JSON.parse(config);
  device.expoModule('ExponentConstants', () => ({
    name: 'ExponentConstants',
    manifest: config,
    executionEnvironment: 'bare',
  }));
  device.expoModule('ExpoApplication', () => ({
    applicationId: android.package,
    applicationName: name,
    nativeApplicationVersion: version,
    nativeBuildVersion: String(android.versionCode),
  }));
  device.expoModule('ExpoDevice', () => ({
    isDevice: true,
    brand: 'simulated',
    manufacturer: 'Simulated',
    modelName: 'Simulated phone',
    deviceName: 'Simulated phone',
  }));
  device.expoModule('ExpoUpdates', () => ({
    isEnabled: true,
    isEmbeddedLaunch: true,
    channel: updates.requestHeaders['expo-channel-name'],
    runtimeVersion: version,
    checkAutomatically: 'NEVER',
    initialContext: {},
    localAssets: {},
    commitTime: undefined,
    manifest: undefined,
    manifestString: undefined,
    updateId: undefined,
  }));
  device.expoModule('ExpoLocalization', () => ({
    getLocales() {
      const { baseName, language, region } = new Intl.Locale(device.locale);
      return [{ languageTag: baseName, languageCode: language, regionCode: region ?? null }];
    },
  }));
}
