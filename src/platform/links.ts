import { Linking } from 'react-native';

let isSpent = false;

/** The link that launched the app, however often it is asked for. */
export async function initialUrl(): Promise<string | null> {
  return isSpent ? null : Linking.getInitialURL();
}

/** Call it once the link has served its purpose: nobody must follow it again. */
export function forgetInitialUrl(): void {
  isSpent = true;
}

/** Call it when the app gets a window: the process can outlive one, and each has its own link. */
export function renewInitialUrl(): void {
  isSpent = false;
}

/** Tells the listener of each link that is opened while the app runs. */
export function subscribeUrls(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}
