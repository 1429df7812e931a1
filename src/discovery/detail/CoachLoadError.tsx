import { useI18n } from '@/i18n/I18nProvider';
import { LoadFailure } from '@/ui/states/LoadFailure';

import type { CoachSearchError } from '../api/searchErrors';

interface CoachLoadErrorProps {
  /** Undefined when the coach does not exist or has no public page. */
  error: CoachSearchError | undefined;
  onRetry: () => void;
}

/** Replaces a coach's page that could not be loaded. */
export function CoachLoadError({ error, onRetry }: CoachLoadErrorProps) {
  const { t } = useI18n();
  // An invalid id cannot belong to any coach either.
  const isMissing = !error || error.code === 'invalid_search_query';
  return (
    <LoadFailure
      description={t(isMissing ? 'search.detailNotFound' : 'state.errorBody')}
      onRetry={onRetry}
      title={t('search.detailErrorTitle')}
    />
  );
}
