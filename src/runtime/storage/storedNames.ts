/**
 * Everything that the app stores on the phone, and whose it is:
 *
 * - `device`: nobody's, so it stays when a user signs out or deletes their account.
 * - `user`: the user's whose id follows the name in the key.
 * - `ownerId` and the like: the user's whom this field of the record names.
 *
 * The names are historical. Installed apps have data under them, so they must not change.
 */
export const STORED_NAMES = {
  '@tarnova/messages/v2/': 'user',
  '@tarnova/push-installation-id/v1': 'device',
  '@tarnova/push-registration/v1/': 'user',
  '@tarnova/push-taps/v1': 'userId',
  'a12.pending-invite-ref': 'device',
  'alpinix.booking-draft.v1.': 'ownerId',
  'alpinix.coachSchedule.view': 'device',
  'alpinix.currency': 'device',
  'alpinix.currency.rates': 'device',
  'alpinix.locale': 'device',
  'alpinix.search.history': 'device',
  'alpinix.search.recentlyViewed': 'device',
  'alpinix.startup-role.v1': 'userId',
  'alpinix.startup-role.v2': 'userId',
  'alpinix.telemetry.startup.v1': 'device',
  'alpinix.telemetry.v1': 'device',
  'coach-bookable-ready:': 'user',
  'coach-launch-draft-v1': 'coachUserId',
  'coach-launch-identity-v1': 'coachUserId',
  'coach-profile-draft:': 'user',
  'notification-opt-in-dismissed:': 'user',
  'review-draft:': 'ownerId',
  'tarnova/a11/pending-withdrawal/v1/': 'user',
  'tarnova/booking-operation/v1/': 'user',
  'tarnova/payment-in-front/v1': 'ownerId',
  'tarnova/payment-operation/v1/': 'user',
  'tarnova/unpaid-booking/v1/': 'user',
  'tarnova.mobile-release-policy.v2': 'device',
  'tarnova:navigation-restore:v1': 'device',
  'tarnova:password-recovery:operation': 'device',
  'tarnova:sign-out': 'device',
} as const satisfies Record<string, 'device' | 'user' | `${string}Id`>;

export type StoredName = keyof typeof STORED_NAMES;
type OwnerOf<Name extends StoredName> = (typeof STORED_NAMES)[Name];

/** The field that a record needs for its owner to be known. */
export type OwnerField<Name extends StoredName> =
  OwnerOf<Name> extends `${string}Id` ? Record<OwnerOf<Name>, string | undefined> : unknown;

/** Records that are stored encrypted. */
export const SECRET_NAMES: readonly StoredName[] = [
  'coach-launch-identity-v1',
  'tarnova:password-recovery:operation',
];
