import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useOneAtATime } from '@/runtime/useOneAtATime';
import { useToast } from '@/ui/overlays/ToastProvider';

import { CompactOptIn, FullOptIn } from './optIn/OptInForms';
import { useDismissal } from './optIn/useDismissal';
import { usePushOptIn } from './usePushOptIn';

interface NotificationOptInCardProps {
  audience: 'student' | 'coach';
  /** Identifies the place of the card. "Not now" hides it only there. */
  dismissKey: string;
  compact?: boolean | undefined;
}

/**
 * Invites the user to enable push notifications. Renders nothing if they are enabled, declined or
 * unavailable.
 */
export function NotificationOptInCard({
  audience,
  dismissKey,
  compact = false,
}: NotificationOptInCardProps) {
  const { t } = useI18n();
  const toast = useToast();
  const { dismissed, dismiss } = useDismissal(dismissKey);
  const optIn = usePushOptIn({ isDeclined: dismissed });
  const action = useOneAtATime();
  const { permission } = optIn;
  if (dismissed || optIn.enabled || permission === 'unavailable') return null;

  async function act() {
    trackMobileEvent('push_opt_in_started', { audience, permission });
    if (permission === 'denied') return optIn.openSystemSettings();
    const { ok, error } = await optIn.enable();
    if (ok) {
      toast.show(t('notificationOptIn.enabledToast'), 'success');
      trackMobileEvent('push_opt_in_completed', { audience });
    } else {
      toast.show(t('notificationOptIn.failedToast'), 'error');
      trackMobileEvent('push_opt_in_failed', { audience, error_code: error ?? 'unknown' });
    }
  }

  const Form = compact ? CompactOptIn : FullOptIn;
  return (
    <Form
      actionLabel={t(`notificationOptIn.${permission === 'denied' ? 'openSettings' : 'enable'}`)}
      body={t(`notificationOptIn.${audience}Body`)}
      loading={optIn.loading}
      onAction={() => void action.run(act)}
      onDismiss={() => {
        dismiss();
        trackMobileEvent('push_opt_in_dismissed', { audience });
      }}
      saving={optIn.saving}
      title={t(`notificationOptIn.${audience}Title`)}
    />
  );
}
