import { Platform } from 'react-native';

import { appConfigExtra } from '@/platform/device/appInfo';

import { validateMobileRuntimeIdentity } from './mobileRuntimeIdentity';

// The bundler replaces these expressions with their values, so each name must be written out in
// full.
const { environment, resources } = validateMobileRuntimeIdentity(
  {
    deploymentEnvironment: process.env.EXPO_PUBLIC_DEPLOYMENT_ENVIRONMENT,
    supabaseUrl: process.env.EXPO_PUBLIC_BACKEND_URL,
    supabaseAnonKey: process.env.EXPO_PUBLIC_BACKEND_KEY,
    webBaseUrl: process.env.EXPO_PUBLIC_WEB_ORIGIN,
    stripeMode: process.env.EXPO_PUBLIC_PAYMENT_MODE,
    stripeAccountId: process.env.EXPO_PUBLIC_PAYMENT_ACCOUNT,
    stripePublishableKey: process.env.EXPO_PUBLIC_PAYMENT_KEY,
    buildProjectId: process.env.EXPO_PUBLIC_BUILD_PROJECT_ID,
    buildOwner: process.env.EXPO_PUBLIC_BUILD_OWNER,
    buildSlug: process.env.EXPO_PUBLIC_BUILD_SLUG,
    buildProfile: process.env.EXPO_PUBLIC_BUILD_PROFILE,
    pushProjectId: process.env.EXPO_PUBLIC_PUSH_PROJECT,
    pushAndroidAppId: process.env.EXPO_PUBLIC_PUSH_ANDROID_APP,
    pushIosAppId: process.env.EXPO_PUBLIC_PUSH_IOS_APP,
  },
  appConfigExtra()?.resourceIdentity,
);

/**
 * The services that this build uses. Importing this module throws when the build's settings
 * contradict each other.
 */
export const env = Object.freeze({
  deploymentEnvironment: environment,
  supabaseUrl: resources.supabase.url,
  supabaseAnonKey: resources.supabase.anonKey,
  /** May end with a slash. */
  webBaseUrl: resources.web.origin,
  stripeMode: resources.stripe.mode,
  stripeAccountId: resources.stripe.accountId,
  stripePublishableKey: resources.stripe.publishableKey,
  buildProjectId: resources.build.buildProjectId,
  buildProfile: resources.build.buildProfile,
  buildOwner: resources.build.owner,
  buildSlug: resources.build.slug,
  pushProjectId: resources.push.projectId,
  pushAndroidAppId: resources.push.androidAppId,
});

/** The payment SDK has no browser version; development builds show a test payment sheet instead. */
export const isStripeMobileConfigured = Platform.OS !== 'web' || environment === 'development';
