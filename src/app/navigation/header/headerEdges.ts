import { Platform } from 'react-native';

// The margins of header buttons in a browser; on a phone the native header adds its own.
export const headerStart = { marginLeft: Platform.OS === 'web' ? 8 : 0 };
export const headerEnd = { marginRight: Platform.OS === 'web' ? 4 : 0 };
