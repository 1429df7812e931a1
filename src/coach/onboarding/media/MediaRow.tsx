/*
 * Shows one media item with its thumbnail, title and review status, and with buttons to move or
 * delete it. The buttons call `MediaActions`, which does the saving and shows any error, so the
 * row neither waits for a result nor keeps state.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { textForCode } from '@/i18n/textForCode';
import { StatusPill } from '@/ui/content/StatusPill';
import { IconButton } from '@/ui/controls/IconButton';
import { type Tone, useTheme } from '@/ui/theme';

import type { CoachMediaItem } from '../../coachProfileApi';
import { FileRow } from '../common/FileRow';
import type { MediaActions } from './MediaActions';
import { isPhoto, mediaTitle } from './mediaItems';
import { MediaThumbnail } from './MediaThumbnail';

/**
 * A status that is not listed has no tone, and the row then shows no pill.
 */
const TONES = new Map<string, Tone>([
  ['approved', 'success'],
  ['pending', 'warning'],
  ['rejected', 'danger'],
]);

/**
 * `step` is both the React key and the argument of `moveGallery`, where -1 moves a photo earlier.
 * `as const` keeps the steps as the literal types -1 and 1, which that method requires. Items that
 * are not photos get no move buttons.
 */
const MOVES = [
  { step: -1, icon: 'arrow-up', label: 'coachLaunch.moveEarlier' },
  { step: 1, icon: 'arrow-down', label: 'coachLaunch.moveLater' },
] as const;

export function MediaRow({ item, actions }: { item: CoachMediaItem; actions: MediaActions }) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const status = item.review_status;
  const tone = TONES.get(status);
  return (
    <FileRow
      buttons={
        <>
          {(isPhoto(item) ? MOVES : []).map(({ step, icon, label }) => (
            <IconButton
              key={step}
              icon={icon}
              label={t(label)}
              onPress={() => void actions.moveGallery(item.id, step)}
              size={20}
            />
          ))}
          <IconButton
            color={colors.danger}
            icon="trash-outline"
            label={t('coachLaunch.deleteMedia')}
            onPress={() => void actions.deleteMedia(item.id)}
            size={20}
          />
        </>
      }
      picture={<MediaThumbnail item={item} />}
      title={mediaTitle(item, t)}
    >
      {tone ? (
        <StatusPill
          label={textForCode(t, 'coachLaunch.mediaStatus.', status, status)}
          tone={tone}
        />
      ) : null}
    </FileRow>
  );
}
