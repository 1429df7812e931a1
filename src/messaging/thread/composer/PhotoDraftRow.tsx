import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { Rail } from '@/ui/lists/Rail';
import { Spinner } from '@/ui/states/Spinner';
import { useTheme, veilColors } from '@/ui/theme';

import type { ImageDraft } from './imageDrafts';

interface PhotoDraftRowProps {
  drafts: readonly ImageDraft[];
  locked: boolean;
  onRemove: (uri: string) => void;
}

export const PhotoDraftRow = memo(function PhotoDraftRow(props: PhotoDraftRowProps) {
  const { drafts, locked, onRemove } = props;
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <Rail>
      {drafts.map(({ uri, fileName, status }) => (
        <View key={uri}>
          <OptimizedMediaImage
            accessibilityLabel={fileName}
            privacy="transient"
            style={[styles.photo, status === 'failed' && styles.faded]}
            uri={uri}
            variant="thumbnail"
          />
          {status === 'uploading' ? (
            <Spinner
              color={colors.textOnPrimary}
              label={t('messages.delivery.sending')}
              style={[styles.cover, styles.veil]}
            />
          ) : null}
          {status === 'failed' ? (
            <View
              accessible
              aria-label={t('messages.delivery.failed')}
              role="img"
              style={[styles.cover, styles.failed]}
            >
              <Icon color={colors.danger} name="alert-circle" size={24} />
            </View>
          ) : null}
          <AppPressable
            aria-label={t('messages.images.remove')}
            disabled={locked}
            hitSlop={11}
            onPress={() => onRemove(uri)}
            style={styles.remove}
          >
            <Icon color={colors.textOnPrimary} name="close" size={14} />
          </AppPressable>
        </View>
      ))}
    </Rail>
  );
});

const useStyles = createStyles(({ colors, radius }) => ({
  photo: { width: 72, height: 72, borderRadius: radius.md },
  faded: { opacity: 0.45 },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
  },
  veil: { backgroundColor: veilColors.onPicture },
  failed: { borderWidth: 2, borderColor: colors.danger },
  remove: {
    position: 'absolute',
    top: 4,
    right: 4,
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    backgroundColor: veilColors.heavy,
  },
}));
