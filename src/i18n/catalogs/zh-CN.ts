/*
 * Combines the Simplified Chinese sections into one catalog with the shape of the English one. The
 * type import is erased on compilation, so it does not load the English texts at run time.
 */
import type { MessageCatalog } from './messageCatalog';
import { agreement } from './zh-CN/agreement';
import { auth } from './zh-CN/auth';
import { booking } from './zh-CN/booking';
import { coachInsights } from './zh-CN/coachInsights';
import { coachLaunch } from './zh-CN/coachLaunch';
import { coachOperations } from './zh-CN/coachOperations';
import { coachSchedule } from './zh-CN/coachSchedule';
import { coachWallet } from './zh-CN/coachWallet';
import { common } from './zh-CN/common';
import { currency } from './zh-CN/currency';
import { globalError } from './zh-CN/globalError';
import { health } from './zh-CN/health';
import { language } from './zh-CN/language';
import { messages } from './zh-CN/messages';
import { minimumVersion } from './zh-CN/minimumVersion';
import { navigation } from './zh-CN/navigation';
import { networkStatus } from './zh-CN/networkStatus';
import { notificationOptIn } from './zh-CN/notificationOptIn';
import { orders } from './zh-CN/orders';
import { search } from './zh-CN/search';
import { state } from './zh-CN/state';
import { tabs } from './zh-CN/tabs';

/**
 * The annotation turns a missing or unknown section into a compile error, so a new section has to
 * be added to the English and both Chinese catalogs together. Placeholders are beyond the type and
 * are compared in catalogs.test.ts.
 */
export const zhCnCatalog: MessageCatalog = {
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
