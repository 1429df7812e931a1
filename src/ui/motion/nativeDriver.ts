import { Platform } from 'react-native';

/** Browsers have no native animation driver, and log a warning when it is requested. */
export const NATIVE_DRIVER = Platform.OS !== 'web';
