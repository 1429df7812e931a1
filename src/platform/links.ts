import { Linking } from 'react-native';

let launchUrl: Promise<string | null> | undefined;

/** Returns the link that launched the app, on every call until `forgetInitialUrl` is called. */
export function initialUrl(): Promise<string | null> {
  launchUrl ??= Linking.getInitialURL();
  return launchUrl;
}

/** Call it when the launch link has been followed, so that nothing follows it again. */
export function forgetInitialUrl(): void {
  launchUrl = Promise.resolve(null);
}

/**
 * Call it when the app opens a window: the process can outlive a window, and each window has its
 * own launch link.
 */
export function renewInitialUrl(): void {
  launchUrl = undefined;
}

/** Calls the listener for each link that is opened while the app runs. */
export function subscribeUrls(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}
