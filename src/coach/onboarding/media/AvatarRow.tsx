/*
 * Shows the coach's avatar with a link that opens a sheet, where the coach either chooses a system
 * avatar or goes on to pick a real photo. System avatars are saved through `media` and photos are
 * uploaded through `photos`, both taken from the studio, and the row follows the state of each.
 * While either is at work, the link and the sheet are marked busy.
 */
import { memo, useEffect, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { systemAvatarUrl } from '@/runtime/media/systemAvatars';
import { useObservableState } from '@/runtime/ObservableState';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

import { TextLink } from '../common/TextLink';
import type { ProfileStudio } from '../studio/ProfileStudio';
import { CoachAvatar, systemAvatarIdOf } from './CoachAvatar';
import { SystemAvatarSheet } from './SystemAvatarSheet';

/** The photo picker cannot open while the sheet is still closing. */
const SHEET_CLOSES_MS = 250;

interface AvatarRowProps {
  studio: ProfileStudio;
  avatarUrl: string | null;
}

export const AvatarRow = memo(function AvatarRow({
  studio: { photos, media },
  avatarUrl,
}: AvatarRowProps) {
  const { t } = useI18n();
  const styles = useStyles();
  // Lesson photos share this progress, so a gallery upload also disables the avatar link. The
  // label changes to the uploading text just for an avatar run.
  const { run } = useObservableState(photos.state);
  // While a system avatar is being saved, its picture is shown in place of `avatarUrl`. Once the
  // save ends, the row shows `avatarUrl` again, so a failed choice falls back to the earlier
  // picture.
  const { pendingAvatar } = useObservableState(media.state);
  const [sheetOpen, setSheetOpen] = useState(false);
  const pickTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Without this, the photo picker could still open after the row has gone.
  useEffect(() => () => clearTimeout(pickTimer.current), []);

  const busy = run !== undefined || pendingAvatar !== undefined;
  const action = avatarUrl ? 'coachLaunch.replaceAvatar' : 'coachLaunch.addAvatar';
  return (
    <View style={styles.row}>
      <CoachAvatar url={pendingAvatar ? systemAvatarUrl(pendingAvatar) : avatarUrl} />
      <View style={styles.texts}>
        <AppText style={styles.title} variant="small">
          {t('coachLaunch.avatarTitle')}
        </AppText>
        <AppText color="textSecondary" variant="caption">
          {t('coachLaunch.avatarGuidance')}
        </AppText>
        <TextLink
          disabled={busy}
          icon="camera-outline"
          label={t(run?.kind === 'avatar' ? 'coachLaunch.uploading' : action)}
          onPress={() => {
            Keyboard.dismiss();
            setSheetOpen(true);
          }}
        />
      </View>
      <SystemAvatarSheet
        busy={busy}
        chosenId={pendingAvatar ?? systemAvatarIdOf(avatarUrl)}
        onChoose={(id) =>
          void media.chooseSystemAvatar(id).then((saved) => saved && setSheetOpen(false))
        }
        onClose={() => setSheetOpen(false)}
        onRealPhoto={() => {
          // The order matters: the sheet starts to close, then the picker waits for
          // `SHEET_CLOSES_MS`. Clearing the earlier timer means that two quick presses open one
          // picker.
          setSheetOpen(false);
          clearTimeout(pickTimer.current);
          pickTimer.current = setTimeout(() => void photos.pickMedia('avatar'), SHEET_CLOSES_MS);
        }}
        visible={sheetOpen}
      />
    </View>
  );
});

const useStyles = createStyles(({ spacing }) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: spacing.space4,
    marginBottom: -spacing.space2,
  },
  texts: { flex: 1 },
  title: { fontWeight: '600' },
}));
