import { Linking } from 'react-native';

/** The link that launched the app, however often it is asked for. */
export function initialUrl(): Promise<string | null> {
  return Linking.getInitialURL();
}

/** Tells the listener of each link that is opened while the app runs. */
export function subscribeUrls(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}
