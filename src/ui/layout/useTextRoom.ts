import { useWindowDimensions } from 'react-native';

/**
 * Returns the style of a text that grows beside others in a wrapping row. The row wraps if the text
 * would get less than this width, which applies to the normal text size.
 */
export function useTextRoom(width: number) {
  const { fontScale } = useWindowDimensions();
  // With `flexShrink` instead of a maximum, the row would never wrap on the phone.
  return { flexGrow: 1, maxWidth: '100%', flexBasis: width * fontScale } as const;
}
