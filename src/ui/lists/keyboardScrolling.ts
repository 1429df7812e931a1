import { Platform } from 'react-native';

/**
 * Lets the keyboard scroll a view in a browser even if it contains nothing that takes the focus.
 */
export const KEYBOARD_SCROLLING = Platform.OS === 'web' ? ({ tabIndex: 0 } as const) : {};
