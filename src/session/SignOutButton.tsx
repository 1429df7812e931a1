import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';

import { useAuth } from './AuthProvider';

/** Shows a busy state until the server has been told, which takes a while on a slow connection. */
export function SignOutButton({ isMain = false }: { isMain?: boolean }) {
  const { t } = useI18n();
  const { signOut } = useAuth();
  const [isLeaving, setIsLeaving] = useState(false);

  async function leave() {
    setIsLeaving(true);
    await signOut().catch(() => undefined);
    setIsLeaving(false);
  }
  return (
    <AppButton
      label={t('common.logout')}
      loading={isLeaving}
      onPress={() => void leave()}
      variant={isMain ? 'primary' : 'secondary'}
    />
  );
}
