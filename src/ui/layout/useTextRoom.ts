import { useWindowDimensions } from 'react-native';

/**
 * Returns the style of a text that grows beside others in a wrapping row. The row wraps if the text
 * would get less than this width, which applies to the normal text size.
 */
export function useTextRoom(width: number) {
  return { flexGrow: 1, flexShrink: 1, flexBasis: width * useWindowDimensions().fontScale };
}
