import { useI18n } from '@/i18n/I18nProvider';
import { EmptyState } from '@/ui/states/EmptyState';
import { ErrorState } from '@/ui/states/ErrorState';

import type { InboxState } from './InboxList';
import { InboxSkeleton } from './InboxSkeleton';

interface NoConversationsProps {
  state: InboxState;
  isSearch: boolean;
  onRetry: () => void;
}

/** Shown instead of the rows while there are none. */
export function NoConversations({ state, isSearch, onRetry }: NoConversationsProps) {
  const { t } = useI18n();
  if (state.loading) return <InboxSkeleton />;
  if (state.error) {
    return (
      <ErrorState
        description={t('messages.errorBody')}
        onRetry={onRetry}
        title={t('messages.errorTitle')}
      />
    );
  }
  return (
    <EmptyState
      icon={isSearch ? 'search-outline' : 'chatbubble-ellipses-outline'}
      description={t(isSearch ? 'messages.searchEmptyBody' : 'messages.emptyBody')}
      title={t(isSearch ? 'messages.searchEmptyTitle' : 'messages.emptyTitle')}
    />
  );
}
