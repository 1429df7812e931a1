import { Platform } from 'react-native';

/**
 * A control's name for the phone's screen reader, which reads its hint after it. Browsers know no
 * hints, and their voice control goes by what is written: there its own texts name the control.
 */
export function phoneName(name: string, hint?: string) {
  return Platform.OS === 'web' ? {} : { 'aria-label': name, accessibilityHint: hint };
}
