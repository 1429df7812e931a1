import { useI18n } from '@/i18n/I18nProvider';

import { useSavedCoachIds } from '../common/useSavedCoachIds';
import type { RecentlyViewedCoach } from '../recent/recentlyViewed';
import { RecentCoach } from './RecentCoach';
import { RecentList } from './RecentList';

interface RecentCoachesProps {
  coaches: readonly RecentlyViewedCoach[];
  onClear: () => void;
  onOpen: (coachId: string) => void;
  onRemove: (coachId: string) => void;
}

/** The recently viewed coaches. Saved coaches are loaded here, because no other part needs them. */
export function RecentCoaches({ coaches, onClear, onOpen, onRemove }: RecentCoachesProps) {
  const { t } = useI18n();
  const { savedIds } = useSavedCoachIds();
  return (
    <RecentList
      entries={coaches}
      keyOf={({ coachId }) => coachId}
      onClear={onClear}
      onOpen={({ coachId }) => onOpen(coachId)}
      onRemove={({ coachId }) => onRemove(coachId)}
      title={t('search.recentlyViewedTitle')}
    >
      {(coach) => <RecentCoach coach={coach} saved={savedIds.has(coach.coachId)} />}
    </RecentList>
  );
}
