// All screens of the tabs. Their code is loaded when they are first rendered, and only once for a
// screen in two stacks.
import { createReloadableLazy } from './reloadableLazy';

export const SearchEntryScreen = createReloadableLazy(
  async () => (await import('@/discovery/entry/SearchEntryFeatureScreen')).SearchEntryFeatureScreen,
);
export const SearchResultsScreen = createReloadableLazy(
  async () =>
    (await import('@/discovery/results/SearchResultsFeatureScreen')).SearchResultsFeatureScreen,
);
export const CoachDetailScreen = createReloadableLazy(
  async () => (await import('./wrappers/CoachDetailScreen')).CoachDetailScreen,
);
export const BookingWizardScreen = createReloadableLazy(
  async () => (await import('./wrappers/BookingWizardScreen')).BookingWizardScreen,
);
export const SavedListScreen = createReloadableLazy(
  async () => (await import('@/discovery/saved/SavedListScreen')).SavedListScreen,
);

export const OrdersListScreen = createReloadableLazy(
  async () => (await import('./wrappers/OrdersListScreen')).OrdersListScreen,
);
export const OrderDetailScreen = createReloadableLazy(
  async () => (await import('./wrappers/OrderDetailScreen')).OrderDetailScreen,
);
export const ReviewScreen = createReloadableLazy(
  async () => (await import('./wrappers/ReviewScreen')).ReviewScreen,
);
export const PaymentReturnScreen = createReloadableLazy(
  async () => (await import('@/booking/result/PaymentReturnScreen')).PaymentReturnScreen,
);
export const OrderSuccessScreen = createReloadableLazy(
  async () => (await import('@/booking/result/OrderSuccessScreen')).OrderSuccessScreen,
);

export const ThreadListScreen = createReloadableLazy(
  async () => (await import('./wrappers/ThreadListScreen')).ThreadListScreen,
);
export const ThreadDetailScreen = createReloadableLazy(
  async () => (await import('./wrappers/ThreadDetailScreen')).ThreadDetailScreen,
);
export const MessageOrderDetailScreen = createReloadableLazy(
  async () => (await import('./wrappers/MessageOrderDetailScreen')).MessageOrderDetailScreen,
);

export const AccountDashboardScreen = createReloadableLazy(
  async () => (await import('@/account/home/AccountDashboardScreen')).AccountDashboardScreen,
);
export const EditProfileScreen = createReloadableLazy(
  async () => (await import('@/account/profile/EditProfileScreen')).EditProfileScreen,
);
export const LanguageScreen = createReloadableLazy(
  async () => (await import('@/account/settings/LanguageScreen')).LanguageScreen,
);
export const CurrencyScreen = createReloadableLazy(
  async () => (await import('@/account/settings/CurrencyScreen')).CurrencyScreen,
);
export const SettingsScreen = createReloadableLazy(
  async () => (await import('@/account/settings/SettingsScreen')).SettingsScreen,
);
export const AboutTarnovaScreen = createReloadableLazy(
  async () => (await import('@/account/about/AboutTarnovaScreen')).AboutTarnovaScreen,
);
export const AccountDeletionScreen = createReloadableLazy(
  async () =>
    (await import('@/account/deletion/AccountDeletionFeatureScreen')).AccountDeletionFeatureScreen,
);
export const LegalHubScreen = createReloadableLazy(
  async () => (await import('@/account/about/LegalHubScreen')).LegalHubScreen,
);
export const PointsScreen = createReloadableLazy(
  async () => (await import('@/account/points/PointsScreen')).PointsScreen,
);
export const InviteScreen = createReloadableLazy(
  async () => (await import('@/account/invites/InviteScreen')).InviteScreen,
);
export const NotificationCenterScreen = createReloadableLazy(
  async () =>
    (await import('@/notifications/center/NotificationCenterScreen')).NotificationCenterScreen,
);
export const NotificationDetailScreen = createReloadableLazy(
  async () => (await import('@/account/NotificationDetailScreen')).NotificationDetailScreen,
);

export const CoachOrdersScreen = createReloadableLazy(
  async () => (await import('./wrappers/CoachOrdersScreen')).CoachOrdersScreen,
);
export const CoachLaunchHubScreen = createReloadableLazy(
  async () => (await import('./wrappers/CoachWorkspaceScreen')).CoachWorkspaceScreen,
);
export const CoachOnboardingFeatureScreen = createReloadableLazy(
  async () =>
    (await import('@/coach/onboarding/application/CoachOnboardingFeatureScreen'))
      .CoachOnboardingFeatureScreen,
);
export const CoachProfileFeatureScreen = createReloadableLazy(
  async () =>
    (await import('@/coach/onboarding/studio/CoachProfileFeatureScreen')).CoachProfileFeatureScreen,
);
export const CoachAvailabilityFeatureScreen = createReloadableLazy(
  async () =>
    (await import('@/coach/calendar/availability/CoachAvailabilityFeatureScreen'))
      .CoachAvailabilityFeatureScreen,
);
export const CoachPricingFeatureScreen = createReloadableLazy(
  async () =>
    (await import('@/coach/calendar/pricing/CoachPricingFeatureScreen')).CoachPricingFeatureScreen,
);
export const CoachScheduleScreen = createReloadableLazy(
  async () => (await import('@/coach/calendar/schedule/CoachScheduleScreen')).CoachScheduleScreen,
);
export const CoachReviewsFeatureScreen = createReloadableLazy(
  async () =>
    (await import('@/coach/business/reviews/CoachReviewsFeatureScreen')).CoachReviewsFeatureScreen,
);
export const CoachWalletScreen = createReloadableLazy(
  async () => (await import('@/coach/business/wallet/CoachWalletScreen')).CoachWalletScreen,
);
