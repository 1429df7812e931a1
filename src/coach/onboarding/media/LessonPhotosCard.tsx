/*
 * Lets the coach add lesson photos and shows how many of the allowed number are in use. The button
 * starts `pickMedia`, and the progress comes back through the state of `PhotoUploads`, so the card
 * keeps no state of its own.
 */
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { StatusPill } from '@/ui/content/StatusPill';
import { AppButton } from '@/ui/controls/AppButton';

import { Progress } from '../common/Progress';
import { MAX_PHOTOS } from './mediaItems';
import type { PhotoUploads } from './PhotoUploads';

interface LessonPhotosCardProps {
  photos: PhotoUploads;
  count: number;
}

export function LessonPhotosCard({ photos, count }: LessonPhotosCardProps) {
  const { t } = useI18n();
  // This state is shared by all instances of `PhotoUploads`, so a card that opens during an upload
  // shows it at once. An avatar run disables the button, while a gallery run shows it as loading
  // and adds the progress below.
  const { run } = useObservableState(photos.state);
  // Never negative: with one photo more than `MAX_PHOTOS`, the difference is -1 and `free` is 0,
  // which disables the button.
  const free = Math.max(0, MAX_PHOTOS - count);
  return (
    <Card>
      <SectionTitle
        icon="images-outline"
        subtitle={t('coachLaunch.galleryUploadHint')}
        title={t('coachLaunch.galleryTitle')}
        trailing={<StatusPill label={`${count}/${MAX_PHOTOS}`} tone="info" />}
        variant="h3"
      />
      <AppButton
        disabled={free === 0 || run?.kind === 'avatar'}
        label={fill(t('coachLaunch.choosePhotos'), { count: free })}
        loading={run?.kind === 'gallery'}
        onPress={() => void photos.pickMedia('gallery')}
        variant="secondary"
      />
      {run?.kind === 'gallery' ? (
        <>
          <Progress
            label={fill(t('coachLaunch.uploadingPhotos'), {
              position: `${run.finished}/${run.count}`,
            })}
            value={run.share * 100}
          />
          <AppText color="textSecondary" variant="caption">
            {t('coachLaunch.uploadKeepOpen')}
          </AppText>
        </>
      ) : null}
    </Card>
  );
}
