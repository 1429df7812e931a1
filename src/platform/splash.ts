import { hideAsync, preventAutoHideAsync, setOptions } from 'expo-splash-screen';

/** Keeps the splash screen visible until `hideSplashScreen` is called, which fades it out. */
export function keepSplashScreen(fadeMs: number): void {
  setOptions({ fade: true, duration: fadeMs });
  // Fails where there is no splash screen, as in a browser.
  preventAutoHideAsync().catch(() => undefined);
}

export function hideSplashScreen(): void {
  hideAsync().catch(() => undefined);
}
