import { Platform } from 'react-native';

/** For a scroll view that may hold nothing to press: in a browser the keyboard reaches it, too. */
export const KEYBOARD_SCROLLING = Platform.OS === 'web' ? ({ tabIndex: 0 } as const) : {};
