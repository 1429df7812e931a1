import type { ReactNode } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import type { AuthRedirect } from '@/navigation/routes';
import { AppText } from '@/ui/content/AppText';
import { AppScreen } from '@/ui/layout/AppScreen';

import { useAuthGuard } from './auth/useAuthGuard';

interface AuthGateProps {
  /** Where the user returns to after signing in. */
  redirect: AuthRedirect;
  children: ReactNode;
}

/** Shows its children to signed-in users only and sends guests to the sign-in screen. */
export function AuthGate({ redirect, children }: AuthGateProps) {
  const { loading, authorized } = useAuthGuard(redirect);
  const { t } = useI18n();
  if (!loading && authorized) return children;
  return (
    <AppScreen>
      <AppText color="textSecondary">{t('common.loading')}</AppText>
    </AppScreen>
  );
}
