import { useI18n } from '@/i18n/I18nProvider';
import { Notice } from '@/ui/states/Notice';

/** Stands for a part of a sheet that could not be loaded, which must not pass for an empty one. */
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
