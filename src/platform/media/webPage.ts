import type { StyleProp, ViewStyle } from 'react-native';

export interface WebPageProps {
  url: string;
  /** The URL to send as the referring page. */
  referrer: string;
  /** The label for screen readers. */
  title: string;
  /** Called before the page navigates; returns whether it may. */
  mayOpen: (url: string) => boolean;
  /** Called when the page could not be loaded. */
  onFail: () => void;
  style?: StyleProp<ViewStyle>;
}
