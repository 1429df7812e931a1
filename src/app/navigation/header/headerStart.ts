import { Platform } from 'react-native';

/** Keeps a header's left button off the edge; a phone's own header does so by itself. */
export const headerStart = { marginLeft: Platform.OS === 'web' ? 8 : 0 };
