// The client for the account endpoints of the web API, used by several features.
export type { AccountApiResult, AccountPage } from './account/accountApi';
export { callAccountApi } from './account/accountApi';
export type { AvatarAsset, AvatarUploadResult } from './account/avatar';
export { uploadAccountAvatar } from './account/avatar';
export type { ContactOtpResult } from './account/contactChange';
export { confirmAccountContactOtp, requestAccountContactOtp } from './account/contactChange';
export type { AccountDeletionContact, ContactKind } from './account/contacts';
export {
  getAccountDeletionContact,
  getPublicFacingAuthEmail,
  normalizeAccountPhone,
} from './account/contacts';
export type { AccountDeletionConfirmRequest, AccountDeletionEligibility } from './account/deletion';
export {
  confirmAccountDeletion,
  fetchAccountDeletionEligibility,
  requestAccountDeletionOtp,
} from './account/deletion';
export type { InviteRecord, InviteSummary } from './account/invites';
export { fetchInvites, fetchInviteShareLink, fetchInviteSummary } from './account/invites';
export type { NotificationPreferences } from './account/notificationPreferences';
export {
  fetchNotificationPreferences,
  saveNotificationPreferences,
} from './account/notificationPreferences';
export type { PointsLedgerEntry, PointsRules, PointsSummary } from './account/points';
export { fetchPointsLedger, fetchPointsRules, fetchPointsSummary } from './account/points';
export type { AccountBootstrap, AccountProfile, AccountProfileChanges } from './account/profile';
export {
  fetchAccountBootstrap,
  fetchAccountProfile,
  mergeAccountProfile,
  saveAccountProfile,
} from './account/profile';
export type { WishlistCoachItem } from './account/savedCoaches';
export { fetchSavedCoaches, updateSavedCoach } from './account/savedCoaches';
