import { useI18n } from '@/i18n/I18nProvider';
import { Notice } from '@/ui/states/Notice';

/** Replaces a part of a sheet that failed to load, so that it does not look empty. */
export function NotLoaded({ onRetry }: { onRetry: () => Promise<void> }) {
  const { t } = useI18n();
  return (
    <Notice
      action={{ label: t('common.retry'), onPress: () => void onRetry() }}
      icon="cloud-offline-outline"
      text={t('coachWallet.partialError')}
      tone="warning"
    />
  );
}
