import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

import { clamp } from '@/domain/clamp';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';

import { AppText } from '../content/AppText';
import { Icon } from '../content/Icon';
import { AppPressable } from '../controls/AppPressable';
import { IconButton } from '../controls/IconButton';
import { createStyles } from '../createStyles';
import { Pager } from '../lists/Pager';
import { useTheme, veilColors } from '../theme';
import { AppModal } from './AppModal';

interface MediaViewerProps<Item> {
  items: readonly Item[];
  /** The item that is shown first; null while the viewer is closed. */
  initialIndex: number | null;
  /** Renders one page. A video should play only on the current one. */
  renderItem: (item: Item, isCurrent: boolean) => ReactNode;
  onClose: () => void;
}

/** Shows pictures and videos in full, one on each page. */
export function MediaViewer<Item extends { id: string }>({
  initialIndex,
  ...pages
}: MediaViewerProps<Item>) {
  const { t } = useI18n();
  const { items, onClose } = pages;
  const isOpen = initialIndex !== null && items.length > 0;
  return (
    <AppModal
      animationType="fade"
      aria-label={t('search.detailMediaTitle')}
      onRequestClose={onClose}
      transparent
      visible={isOpen}
    >
      {isOpen ? (
        <MediaPages {...pages} firstPage={clamp(initialIndex, 0, items.length - 1)} />
      ) : null}
    </AppModal>
  );
}

interface MediaPagesProps<Item> extends Omit<MediaViewerProps<Item>, 'initialIndex'> {
  firstPage: number;
}

function MediaPages<Item extends { id: string }>({
  items,
  firstPage,
  renderItem,
  onClose,
}: MediaPagesProps<Item>) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { height } = useSafeAreaFrame();
  const [page, setPage] = useState(firstPage);
  const total = items.length;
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
          {items.map((item, index) => renderItem(item, index === page))}
        </Pager>
        <View aria-hidden style={styles.dots}>
          {items.map(({ id }, index) => (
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

/** A picture that fits a page of the viewer without being cut off. */
export function WholePicture({ uri, label }: { uri: string; label: string }) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.page}>
      {/* Visible while the picture loads, or when it cannot be loaded. */}
      <Icon color={colors.controlBoundary} name="image-outline" size={48} />
      <OptimizedMediaImage
        accessibilityLabel={label}
        placeholderColor="transparent"
        privacy="private"
        resizeMode="contain"
        style={StyleSheet.absoluteFill}
        uri={uri}
        variant="hero"
      />
    </View>
  );
}

const PAGE_HEIGHT = 420;
/** The height of the heading, dots and hint, and some space above and below the card. */
const HEIGHT_OUTSIDE_PAGE = 200;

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
