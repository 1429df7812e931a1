import type { StyleProp, ViewStyle } from 'react-native';

export interface WebPageProps {
  url: string;
  /** The page that the site is told to stand on. */
  referrer: string;
  /** What a screen reader says of it. */
  title: string;
  /** Asked before the page goes to another address. */
  mayOpen: (url: string) => boolean;
  /** The page could not be loaded. */
  onFail: () => void;
  style?: StyleProp<ViewStyle>;
}
