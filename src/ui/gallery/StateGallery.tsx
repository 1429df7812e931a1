import { useI18n } from '@/i18n/I18nProvider';

import { EmptyState } from '../EmptyState';
import { ErrorState } from '../ErrorState';
import { Skeleton } from '../Skeleton';
import { Spinner } from '../Spinner';
import { GallerySection } from './GallerySection';

export function StateGallery() {
  const { t } = useI18n();
  return (
    <>
      <GallerySection name="Skeleton, Spinner">
        <Skeleton height={120} radius={12} />
        <Skeleton />
        <Skeleton width="60%" />
        <Spinner />
        <Spinner size="large" />
      </GallerySection>
      <GallerySection name="EmptyState">
        <EmptyState
          actionLabel={t('common.back')}
          description={t('state.emptyBody')}
          onAction={() => undefined}
          title={t('state.emptyTitle')}
        />
      </GallerySection>
      <GallerySection name="ErrorState">
        <ErrorState onRetry={() => undefined} />
      </GallerySection>
    </>
  );
}
