/*
 * Combines the Traditional Chinese sections into one catalog, which has its own wording rather
 * than the Simplified texts in other characters. As MessageCatalog is imported only as a type,
 * this module does not pull in the English catalog through it.
 */
import type { MessageCatalog } from './messageCatalog';
import { agreement } from './zh-TW/agreement';
import { auth } from './zh-TW/auth';
import { booking } from './zh-TW/booking';
import { coachInsights } from './zh-TW/coachInsights';
import { coachLaunch } from './zh-TW/coachLaunch';
import { coachOperations } from './zh-TW/coachOperations';
import { coachSchedule } from './zh-TW/coachSchedule';
import { coachWallet } from './zh-TW/coachWallet';
import { common } from './zh-TW/common';
import { currency } from './zh-TW/currency';
import { globalError } from './zh-TW/globalError';
import { health } from './zh-TW/health';
import { language } from './zh-TW/language';
import { messages } from './zh-TW/messages';
import { minimumVersion } from './zh-TW/minimumVersion';
import { navigation } from './zh-TW/navigation';
import { networkStatus } from './zh-TW/networkStatus';
import { notificationOptIn } from './zh-TW/notificationOptIn';
import { orders } from './zh-TW/orders';
import { search } from './zh-TW/search';
import { state } from './zh-TW/state';
import { tabs } from './zh-TW/tabs';

/**
 * Each section is already checked against its own part of MessageCatalog, and this annotation
 * checks that the set of sections is complete. The order of the properties has no effect on the
 * lookup of a dotted key.
 */
export const zhTwCatalog: MessageCatalog = {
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
