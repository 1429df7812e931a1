/*
 * Renders the media tab of a coach profile from a single `media` list: the photo card gets the
 * number of photos, the video card whether an intro exists, and each item gets a row of its own.
 * The list is only read here; changes go through `studio.photos` and `studio.media`, which are
 * handed to the children.
 */
import { memo } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';

import type { CoachMediaItem } from '../../coachProfileApi';
import type { ProfileStudio } from '../studio/ProfileStudio';
import { IntroVideoCard } from './IntroVideoCard';
import { LessonPhotosCard } from './LessonPhotosCard';
import { isIntro, isPhoto } from './mediaItems';
import { MediaRow } from './MediaRow';

interface ProfileMediaTabProps {
  studio: ProfileStudio;
  media: readonly CoachMediaItem[];
}

/**
 * With `memo`, a parent render alone does not render the tab again: `studio` or `media` must be a
 * new reference, so a list changed in place would not show.
 */
export const ProfileMediaTab = memo(function ProfileMediaTab({
  studio,
  media,
}: ProfileMediaTabProps) {
  const { t } = useI18n();
  return (
    <>
      <LessonPhotosCard count={media.filter(isPhoto).length} photos={studio.photos} />
      <IntroVideoCard added={media.some(isIntro)} studio={studio} />
      {media.length > 0 ? (
        <Card>
          <SectionTitle
            icon="camera-outline"
            title={t('coachLaunch.profileSectionPortfolio')}
            variant="h3"
          />
          {media.map((item) => (
            <MediaRow key={item.id} actions={studio.media} item={item} />
          ))}
        </Card>
      ) : null}
    </>
  );
});
