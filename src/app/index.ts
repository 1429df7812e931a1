// Imported first, because it checks the build's settings: an invalid build must fail before it
// takes over the splash screen. All other modules load when they are first used.
import '@/runtime/config/mobileEnv';

import { registerRootComponent } from 'expo';

import { keepSplashScreen } from '@/platform/splash';
import { installGlobalMobileErrorCapture } from '@/runtime/telemetry/globalErrorCapture';

import App from './App';

const SPLASH_FADE_MS = 280;

keepSplashScreen(SPLASH_FADE_MS);
installGlobalMobileErrorCapture();
registerRootComponent(App);
