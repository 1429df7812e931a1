/**
 * English texts for the app health view; the nested colors get keys such as
 * `health.color.primary`.
 */
export const health = {
  title: 'App Health',
  subtitle: 'Mobile bootstrap is wired up.',
  localeSection: 'Locale',
  paletteSection: 'Design tokens',
  sessionSection: 'Supabase session',
  loggedOut: 'Logged out',
  envMissing: 'Supabase env not configured',
  color: {
    primary: 'Primary',
    accent: 'Accent',
    warning: 'Warning',
  },
};
