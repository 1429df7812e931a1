/*
 * Turns the list's last error into a notice above the rows, or into nothing if the user need not
 * act. Without rows it stays silent, since `NoConversations` then shows the error.
 */
import { useI18n } from '@/i18n/I18nProvider';
import type { NetworkFailureKind } from '@/runtime/network/networkFailure';
import { useObservableState } from '@/runtime/ObservableState';
import { AppPressable } from '@/ui/controls/AppPressable';
import { Notice } from '@/ui/states/Notice';

import type { InboxList } from './InboxList';

/** These failures resolve themselves, and the app's network banner already reports them. */
const QUIET_FAILURES: (NetworkFailureKind | undefined)[] = [
  'offline',
  'timeout',
  'aborted',
  'server',
];

/** Says why the rows may be out of date. */
export function InboxNotice({ inbox }: { inbox: InboxList }) {
  const { t } = useI18n();
  const { isDeviceCopy } = useObservableState(inbox.state);
  const { error, items } = useObservableState(inbox.pages.state);
  if (!error || items.length === 0) return null;
  // If a further page fails offline while the rows are current, `isDeviceCopy` is false and the
  // failure ends among the quiet ones below.
  if (isDeviceCopy && error.failure === 'offline') {
    return <Notice icon="cloud-offline-outline" text={t('messages.cached')} tone="info" />;
  }
  // An error without a `failure`, such as `THREAD_PAGE_INVALID`, is not quiet and gets the notice
  // that reloads when pressed.
  if (QUIET_FAILURES.includes(error.failure)) return null;
  return (
    <AppPressable aria-label={t('messages.refreshFailed')} onPress={inbox.refresh}>
      <Notice icon="warning-outline" text={t('messages.refreshFailed')} tone="warning" />
    </AppPressable>
  );
}
