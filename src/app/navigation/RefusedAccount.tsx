import { useI18n } from '@/i18n/I18nProvider';
import { useSupportMail } from '@/navigation/useSupportMail';
import { SignOutButton } from '@/session/SignOutButton';
import { AppButton } from '@/ui/controls/AppButton';

import { StartupError } from './StartupError';

/** Shown for an account that the server refuses, where trying again rarely helps. */
export function RefusedAccount({ onRetry }: { onRetry: () => void }) {
  const { t } = useI18n();
  const writeToSupport = useSupportMail();
  return (
    <StartupError description={t('auth.accountRefusedBody')} title={t('auth.accountRefusedTitle')}>
      <SignOutButton isMain />
      <AppButton
        label={t('navigation.about.support')}
        onPress={writeToSupport}
        variant="secondary"
      />
      <AppButton label={t('common.retry')} onPress={onRetry} variant="secondary" />
    </StartupError>
  );
}
