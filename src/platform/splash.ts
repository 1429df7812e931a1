import { hideAsync, preventAutoHideAsync, setOptions } from 'expo-splash-screen';

/** Keeps the splash screen until it is hidden, and lets it fade then. */
export function keepSplashScreen(fadeMs: number): void {
  setOptions({ fade: true, duration: fadeMs });
  // Without a splash screen, as in a browser, there is nothing to keep.
  preventAutoHideAsync().catch(() => undefined);
}

export function hideSplashScreen(): void {
  hideAsync().catch(() => undefined);
}
