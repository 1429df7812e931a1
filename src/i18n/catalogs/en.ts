/*
 * Combines the English sections, one module each, into the object from which messageCatalog.ts
 * derives its types. A section's property name becomes the first part of its dotted keys, as in
 * `common.retry`, so renaming one changes the keys that callers may pass to `t`.
 */
import { agreement } from './en/agreement';
import { auth } from './en/auth';
import { booking } from './en/booking';
import { coachInsights } from './en/coachInsights';
import { coachLaunch } from './en/coachLaunch';
import { coachOperations } from './en/coachOperations';
import { coachSchedule } from './en/coachSchedule';
import { coachWallet } from './en/coachWallet';
import { common } from './en/common';
import { currency } from './en/currency';
import { globalError } from './en/globalError';
import { health } from './en/health';
import { language } from './en/language';
import { messages } from './en/messages';
import { minimumVersion } from './en/minimumVersion';
import { navigation } from './en/navigation';
import { networkStatus } from './en/networkStatus';
import { notificationOptIn } from './en/notificationOptIn';
import { orders } from './en/orders';
import { search } from './en/search';
import { state } from './en/state';
import { tabs } from './en/tabs';

/**
 * Has no annotation because MessageCatalog is the type of this very object. A section added here
 * becomes required in the Chinese catalogs as well.
 */
export const enCatalog = {
  globalError,
  networkStatus,
  common,
  minimumVersion,
  state,
  language,
  currency,
  health,
  tabs,
  auth,
  agreement,
  notificationOptIn,
  messages,
  booking,
  coachSchedule,
  coachInsights,
  coachOperations,
  coachWallet,
  navigation,
  orders,
  search,
  coachLaunch,
};
