import type { MessageCatalog } from '../messageCatalog';

export const health: MessageCatalog['health'] = {
  title: 'SEED App Health',
  subtitle: 'SEED Mobile bootstrap is wired up.',
  localeSection: 'SEED Locale',
  paletteSection: 'SEED Design tokens',
  sessionSection: 'SEED Supabase session',
  loggedOut: 'SEED Logged out',
  envMissing: 'SEED Supabase env not configured',
  color: {
    primary: 'SEED Primary',
    accent: 'SEED Accent',
    warning: 'SEED Warning',
  },
};
