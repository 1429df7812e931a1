/** The placeholder address that the backend assigns to users who signed up by phone. */
const SYNTHETIC_EMAIL = /^p\+.*@alpinix\.auth$/;

/** The user's own e-mail address, or null when there is only a placeholder. */
export function getPublicFacingAuthEmail(email: string | null | undefined): string | null {
  return email && !SYNTHETIC_EMAIL.test(email) ? email : null;
}
