import type { AddRoutes } from '../backendContext';
import { accountAvatar } from './account/accountAvatar';
import { accountDeletion } from './account/accountDeletion';
import { accountProfile } from './account/accountProfile';
import { invites } from './account/invites';
import { points } from './account/points';
import { preferredLanguage } from './account/preferredLanguage';
import { bookingOffer } from './booking/bookingOffer';
import { checkoutPage } from './booking/checkoutPage';
import { confirmation } from './booking/confirmation';
import { orderPayments } from './booking/orderPayments';
import { quotes } from './booking/quotes';
import { testPaymentService } from './booking/testPaymentService';
import { operations } from './coach/business/operations';
import { payoutAccounts } from './coach/business/payoutAccounts';
import { reviewInsights } from './coach/business/reviewInsights';
import { wallet } from './coach/business/wallet';
import { withdrawals } from './coach/business/withdrawals';
import { coachAvailability } from './coach/calendar/availability';
import { coachPricing } from './coach/calendar/pricing';
import { applicationCalls } from './coach/onboarding/application';
import { launchBootstrap } from './coach/onboarding/launchBootstrap';
import { coachMedia } from './coach/onboarding/media';
import { coachProfile } from './coach/onboarding/profile';
import { coachUploads } from './coach/onboarding/uploads';
import { coachFiles } from './discovery/coachFiles';
import { coachPage } from './discovery/coachPage';
import { coachSearch } from './discovery/coachSearch';
import { resorts } from './discovery/resorts';
import { reviewReports } from './discovery/reviewReports';
import { wishlist } from './discovery/wishlist';
import { ensureThreads } from './messaging/ensureThreads';
import { inbox } from './messaging/inbox';
import { liveTables } from './messaging/liveTables';
import { quickReplies } from './messaging/quickReplies';
import { safety } from './messaging/safety';
import { sending } from './messaging/sending';
import { threadPage } from './messaging/threadPage';
import { notificationCenter } from './notifications/notificationCenter';
import { pushSettings } from './notifications/pushSettings';
import { orderActions } from './orders/orderActions';
import { orderCancellation } from './orders/orderCancellation';
import { orderDetail } from './orders/orderDetail';
import { orderLists } from './orders/orderLists';
import { orderReviews } from './orders/orderReviews';
import { exchange } from './runtime/exchangeRates';
import { publicMedia } from './runtime/publicMedia';
import { repeatedWrites } from './runtime/repeatedWrites';
import { telemetry } from './runtime/telemetry';
import { identity } from './session/identity';
import { legalConsent } from './session/legalConsent';
import { passwordRecovery } from './session/passwordRecovery';
import { phoneRegistration } from './session/phoneRegistration';
import { releasePolicy } from './session/releasePolicy';
import { signIn } from './session/signIn';
import { signUp } from './session/signUp';

/** All routes, grouped by the feature of the app that uses them. */
export const ROUTES: Record<string, AddRoutes[]> = {
  // The first of them has to see each request before its own route.
  runtime: [repeatedWrites, exchange, publicMedia, telemetry],
  session: [
    identity,
    legalConsent,
    passwordRecovery,
    phoneRegistration,
    releasePolicy,
    signIn,
    signUp,
  ],
  notifications: [notificationCenter, pushSettings],
  discovery: [coachFiles, coachPage, coachSearch, resorts, reviewReports, wishlist],
  messaging: [ensureThreads, inbox, liveTables, quickReplies, safety, sending, threadPage],
  booking: [bookingOffer, checkoutPage, confirmation, orderPayments, quotes, testPaymentService],
  orders: [orderActions, orderCancellation, orderDetail, orderLists, orderReviews],
  onboarding: [applicationCalls, coachMedia, coachProfile, coachUploads, launchBootstrap],
  calendar: [coachAvailability, coachPricing],
  business: [operations, payoutAccounts, reviewInsights, wallet, withdrawals],
  account: [accountAvatar, accountDeletion, accountProfile, invites, points, preferredLanguage],
};
