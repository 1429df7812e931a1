/*
 * Shows pictures, loading placeholders, and the empty and error states in fixed form. The
 * component keeps no state, so nothing here moves on from loading to loaded. The buttons of the
 * empty and error states get handlers that do nothing, because there is no data to fetch again.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { systemAvatars } from '@/runtime/media/systemAvatars';

import { createStyles } from '../createStyles';
import { EmptyState } from '../states/EmptyState';
import { ErrorState } from '../states/ErrorState';
import { Skeleton } from '../states/Skeleton';
import { Spinner } from '../states/Spinner';
import { GallerySection } from './GallerySection';

/**
 * The pictures are built from the system avatars, with `.svg` added to each id. One more image
 * without a `uri` follows them, to show what appears when there is no picture. The skeletons cover
 * a set height and radius, the defaults, and a width of 60 percent.
 */
export function StateGallery() {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <>
      <GallerySection name="OptimizedMediaImage">
        <View style={styles.pictures}>
          {systemAvatars.map(({ id }) => (
            <OptimizedMediaImage
              key={id}
              style={styles.avatar}
              uri={`${id}.svg`}
              variant="avatar"
            />
          ))}
          <OptimizedMediaImage style={styles.avatar} variant="avatar" />
        </View>
      </GallerySection>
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

/**
 * The fixed 64 by 64 size also applies to the image without a `uri`, so it takes the same room as
 * the others.
 */
const useStyles = createStyles(({ radius, spacing }) => ({
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space3 },
  avatar: { width: 64, height: 64, borderRadius: radius.full },
}));
