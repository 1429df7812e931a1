/*
 * Chooses between placeholders, an error with a retry and an empty text, from the states of the
 * list's pages and of its device copy.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { EmptyState } from '@/ui/states/EmptyState';
import { ErrorState } from '@/ui/states/ErrorState';

import type { InboxList } from './InboxList';
import { InboxSkeleton } from './InboxSkeleton';

/** Shown instead of the rows while there are none. */
export function NoConversations({ inbox, isSearch }: { inbox: InboxList; isSearch: boolean }) {
  const { t } = useI18n();
  const { run, error } = useObservableState(inbox.pages.state);
  const { isReadingCopy } = useObservableState(inbox.state);
  // The rows on the device appear so soon that placeholders would only flicker.
  if (run === 'loading') return isReadingCopy ? null : <InboxSkeleton />;
  // The error comes before the empty text, because a failed load does not show that there are no
  // conversations. With rows on screen, `InboxNotice` reports it instead.
  if (error) {
    return (
      <ErrorState
        description={t('messages.errorBody')}
        onRetry={inbox.refresh}
        title={t('messages.errorTitle')}
      />
    );
  }
  // An empty search result gets its own texts, so that it is not mistaken for an empty inbox.
  return (
    <EmptyState
      icon={isSearch ? 'search-outline' : 'chatbubble-ellipses-outline'}
      description={t(isSearch ? 'messages.searchEmptyBody' : 'messages.emptyBody')}
      title={t(isSearch ? 'messages.searchEmptyTitle' : 'messages.emptyTitle')}
    />
  );
}
