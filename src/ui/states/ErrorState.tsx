import { useI18n } from '@/i18n/I18nProvider';

import { StateMessage } from './StateMessage';

export interface ErrorStateProps {
  title?: string | undefined;
  description?: string | undefined;
  onRetry?: (() => void) | undefined;
  retryLabel?: string | undefined;
}

export function ErrorState({ title, description, onRetry, retryLabel }: ErrorStateProps) {
  const { t } = useI18n();
  const shownTitle = title ?? t('state.errorTitle');
  const shownDescription = description ?? t('state.errorBody');
  return (
    <StateMessage
      action={onRetry && { label: retryLabel ?? t('common.retry'), onPress: onRetry }}
      announcement={{
        accessible: true,
        'aria-label': `${shownTitle}. ${shownDescription}`,
        'aria-live': 'assertive',
        role: 'alert',
      }}
      description={shownDescription}
      icon="alert-circle-outline"
      title={shownTitle}
      tone="danger"
    />
  );
}
