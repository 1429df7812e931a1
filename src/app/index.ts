// The order matters: the app's modules check the build's settings while they load, and a build that
// fails there must stop before it takes over the splash screen.
import { registerRootComponent } from 'expo';

import { keepSplashScreen } from '@/platform/splash';
import { installGlobalMobileErrorCapture } from '@/runtime/telemetry/globalErrorCapture';

import App from './App';

const SPLASH_FADE_MS = 280;

keepSplashScreen(SPLASH_FADE_MS);
installGlobalMobileErrorCapture();
registerRootComponent(App);
