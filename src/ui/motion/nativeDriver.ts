import { Platform } from 'react-native';

/** Browsers have no animation driver beside the event loop, and warn when asked for one. */
export const NATIVE_DRIVER = Platform.OS !== 'web';
