import { useI18n } from '@/i18n/I18nProvider';
import type { NetworkFailureKind } from '@/runtime/network/networkFailure';
import { AppPressable } from '@/ui/controls/AppPressable';
import { Notice } from '@/ui/states/Notice';

import type { InboxState } from './InboxList';

/** These failures resolve themselves, and the app's network banner already reports them. */
const QUIET_FAILURES: (NetworkFailureKind | undefined)[] = [
  'offline',
  'timeout',
  'aborted',
  'server',
];

/** Says why the rows may be out of date. */
export function InboxNotice({ state, onRefresh }: { state: InboxState; onRefresh: () => void }) {
  const { t } = useI18n();
  const { error, isDeviceCopy, items } = state;
  if (!error || items.length === 0) return null;
  if (isDeviceCopy && error.failure === 'offline') {
    return <Notice icon="cloud-offline-outline" text={t('messages.cached')} tone="info" />;
  }
  if (QUIET_FAILURES.includes(error.failure)) return null;
  return (
    <AppPressable aria-label={t('messages.refreshFailed')} onPress={onRefresh}>
      <Notice icon="warning-outline" text={t('messages.refreshFailed')} tone="warning" />
    </AppPressable>
  );
}
