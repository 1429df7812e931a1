import { Platform } from 'react-native';

/**
 * The label and hint of a control for the phone's screen reader. In a browser the visible texts
 * name the control, because browsers have no hints and their voice control matches what is visible.
 */
export function phoneName(name: string, hint?: string) {
  return Platform.OS === 'web' ? {} : { 'aria-label': name, accessibilityHint: hint };
}
