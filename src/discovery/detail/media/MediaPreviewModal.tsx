/*
 * Shows the media in a modal over a dark backdrop, with a counter, pages, dots and a swipe hint.
 * The parent opens it by setting `initialIndex` and closes it by setting null again in `onClose`.
 * The outer component handles opening and checks the index; the inner one exists only while the
 * modal is open and keeps the current page. That page drives the counter, the dots and the choice
 * of which video gets a player.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

import { clamp } from '@/domain/clamp';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { Pager } from '@/ui/lists/Pager';
import { AppModal } from '@/ui/overlays/AppModal';
import { useTheme, veilColors } from '@/ui/theme';

import type { CoachDetailMediaItem } from '../../coachDetailTypes';
import { VideoPanel } from './VideoPanel';
import { VideoPreview } from './VideoPreview';

interface MediaPreviewModalProps {
  mediaItems: CoachDetailMediaItem[];
  /** The item that is shown first; null while the modal is closed. */
  initialIndex: number | null;
  /**
   * Called by the close button, the backdrop and the system's request to close. The modal does not
   * close itself: it stays until the parent changes `initialIndex`.
   */
  onClose: () => void;
}

/** Shows the coach's pictures and videos in full size. */
export function MediaPreviewModal({ mediaItems, initialIndex, onClose }: MediaPreviewModalProps) {
  const { t } = useI18n();
  // Index 0 is a valid first item, so the test is against null and not for truthiness. An empty
  // list keeps the modal closed, which also means that `clamp` never gets an upper bound of -1.
  // With three items, an index of 7 opens the last one, at index 2.
  const isOpen = initialIndex !== null && mediaItems.length > 0;
  return (
    <AppModal
      animationType="fade"
      aria-label={t('search.detailMediaTitle')}
      onRequestClose={onClose}
      transparent
      visible={isOpen}
    >
      {isOpen ? (
        <MediaPreview
          firstPage={clamp(initialIndex, 0, mediaItems.length - 1)}
          mediaItems={mediaItems}
          onClose={onClose}
        />
      ) : null}
    </AppModal>
  );
}

interface MediaPreviewProps extends Omit<MediaPreviewModalProps, 'initialIndex'> {
  /**
   * Must lie within `mediaItems`; `MediaPreviewModal` has clamped it already.
   */
  firstPage: number;
}

function MediaPreview({ mediaItems, firstPage, onClose }: MediaPreviewProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // The pages give way on low screens: a frame 568 high leaves 568 - 200 = 368, while from 620
  // upwards the full 420 is used.
  const { height } = useSafeAreaFrame();
  // The first page is read at mounting only. Because closing unmounts this component, each opening
  // starts at the item that was pressed and not at the one seen last.
  const [page, setPage] = useState(firstPage);
  // The hint needs more than one item. The dots are hidden from screen readers, as the counter
  // already gives the position.
  const total = mediaItems.length;
  return (
    <View style={styles.screen}>
      <View style={styles.card}>
        <View style={styles.head}>
          <AppText style={styles.counter} variant="h3">
            {fill(t('search.detailMediaCounter'), { current: page + 1, total })}
          </AppText>
          <IconButton
            color={colors.textOnPrimary}
            hitSlop={10}
            icon="close"
            label={t('common.close')}
            onPress={onClose}
          />
        </View>
        <Pager
          onPageChange={setPage}
          page={page}
          style={{ height: Math.min(PAGE_HEIGHT, height - HEIGHT_OUTSIDE_PAGE) }}
        >
          {mediaItems.map((media, index) => (
            <MediaPage key={media.id} isCurrent={index === page} media={media} />
          ))}
        </Pager>
        <View aria-hidden style={styles.dots}>
          {mediaItems.map(({ id }, index) => (
            <View key={id} style={[styles.dot, index === page && styles.currentDot]} />
          ))}
        </View>
        {total > 1 ? (
          <AppText style={styles.hint} variant="caption">
            {t('search.detailMediaSwipeHint')}
          </AppText>
        ) : null}
      </View>
      <AppPressable aria-label={t('common.close')} onPress={onClose} style={styles.backdrop} />
    </View>
  );
}

interface MediaPageProps {
  media: CoachDetailMediaItem;
  /**
   * Compared with the page in the parent's state, so at most one page at a time is current.
   */
  isCurrent: boolean;
}

/** Only the visible page mounts a video player. */
function MediaPage({ media, isCurrent }: MediaPageProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // The icon comes before the picture and so lies beneath it. The picture's transparent
  // placeholder lets the icon show through until the picture has loaded.
  if (media.kind === 'image') {
    return (
      <View style={styles.page}>
        {/* Visible while the picture loads, or when it cannot be loaded. */}
        <Icon color={colors.controlBoundary} name="image-outline" size={48} />
        <OptimizedMediaImage
          accessibilityLabel={t('search.detailMediaImage')}
          placeholderColor="transparent"
          privacy="private"
          resizeMode="contain"
          style={StyleSheet.absoluteFill}
          uri={media.sourceUrl}
          variant="hero"
        />
      </View>
    );
  }
  // Swiping on turns this page into the still panel below, which unmounts the player and keeps
  // videos on other pages from running on.
  if (isCurrent) return <VideoPreview media={media} />;
  return (
    <VideoPanel media={media}>
      <Icon color={colors.textOnPrimary} name="play-circle" size={56} />
    </VideoPanel>
  );
}

/**
 * The constants may stand below the components, because they are read when rendering and not while
 * the module loads.
 */
const PAGE_HEIGHT = 420;
/** The height of the heading, dots and hint, and some space above and below the card. */
const HEIGHT_OUTSIDE_PAGE = 200;

/**
 * The card is centred in the screen and the backdrop is taken out of the layout, so it fills the
 * space without moving the card. The dots wrap when there are many items, and the current one
 * differs in width, 16 instead of 6, as well as in colour.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  screen: { flex: 1, justifyContent: 'center', padding: spacing.space4 },
  backdrop: {
    ...StyleSheet.absoluteFill,
    backgroundColor: veilColors.heavy,
  },
  // Above the button that closes the modal, which fills the background and comes last for screen
  // readers.
  card: {
    zIndex: 1,
    borderRadius: radius.lg,
    backgroundColor: veilColors.letterbox,
    overflow: 'hidden',
  },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: spacing.space4,
  },
  counter: { color: colors.textOnPrimary },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  dots: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 6,
    padding: spacing.space3,
  },
  dot: { width: 6, height: 6, borderRadius: radius.full, backgroundColor: colors.controlBoundary },
  currentDot: { width: 16, backgroundColor: colors.primary },
  hint: { paddingBottom: spacing.space3, color: colors.border, textAlign: 'center' },
}));
