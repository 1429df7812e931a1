import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';

import { useSignOut } from './useSignOut';

export function SignOutButton({ isMain = false }: { isMain?: boolean }) {
  const { t } = useI18n();
  const { busy, signOut } = useSignOut();
  return (
    <AppButton
      label={t('common.logout')}
      loading={busy}
      onPress={signOut}
      variant={isMain ? 'primary' : 'secondary'}
    />
  );
}
