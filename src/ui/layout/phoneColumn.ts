import { StyleSheet } from 'react-native';

/**
 * The width of the widest phones. In a wide browser window the app keeps to a column of this width.
 */
export const PHONE_WIDTH = 440;

export const phoneColumn = StyleSheet.create({
  column: { flex: 1, width: '100%', maxWidth: PHONE_WIDTH, alignSelf: 'center' },
});
