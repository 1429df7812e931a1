import { Platform } from 'react-native';

// They keep a header's buttons off its edges; a phone's own header does so by itself.
export const headerStart = { marginLeft: Platform.OS === 'web' ? 8 : 0 };
export const headerEnd = { marginRight: Platform.OS === 'web' ? 4 : 0 };
