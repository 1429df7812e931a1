import { useI18n } from '@/i18n/I18nProvider';
import { LoadFailure } from '@/ui/states/LoadFailure';

import type { CoachSearchError } from '../services/searchErrors';

interface CoachLoadErrorProps {
  /** None when there is no such coach, or none in public. */
  error: CoachSearchError | undefined;
  onRetry: () => void;
}

/** Stands in the place of a coach's page. */
export function CoachLoadError({ error, onRetry }: CoachLoadErrorProps) {
  const { t } = useI18n();
  // An id that cannot be one names no coach either.
  const isMissing = !error || error.code === 'invalid_search_query';
  return (
    <LoadFailure
      description={t(isMissing ? 'search.detailNotFound' : 'state.errorBody')}
      onRetry={onRetry}
      title={t('search.detailErrorTitle')}
    />
  );
}
