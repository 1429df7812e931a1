/*
 * Shows the coach's media as pages to swipe through, with a counter in the corner. The current
 * page is local state that `Pager` reports back, and the counter and its icon are derived from it.
 * A press on a slide passes that slide's index to `onOpen`.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { Pager } from '@/ui/lists/Pager';
import { useTheme, veilColors } from '@/ui/theme';

import type { CoachDetailMediaItem } from '../../coachDetailTypes';
import { MediaSlide } from './MediaSlide';

interface MediaCarouselProps {
  media: CoachDetailMediaItem[];
  onOpen: (index: number) => void;
}

export function MediaCarousel({ media, onOpen }: MediaCarouselProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // Counts from zero, while the counter counts from one: page 0 of five items shows 1 and 5. The
  // icon lookup tolerates a page without an item, in case the list becomes shorter.
  const [page, setPage] = useState(0);
  // A single item cannot be swiped, so its slide gets no hint.
  const hint = media.length > 1 ? t('search.detailMediaSwipeHint') : undefined;
  return (
    <View style={styles.carousel}>
      <Pager onPageChange={setPage} page={page} style={styles.pager}>
        {media.map((item, index) => (
          <MediaSlide key={item.id} hint={hint} media={item} onPress={() => onOpen(index)} />
        ))}
      </Pager>
      <View style={styles.counter}>
        <Icon
          color={colors.textOnPrimary}
          name={media[page]?.kind === 'video' ? 'play' : 'images-outline'}
          size={14}
        />
        <AppText style={styles.counterText} variant="caption">
          {fill(t('search.detailMediaCounter'), { current: page + 1, total: media.length })}
        </AppText>
      </View>
    </View>
  );
}

/**
 * The height follows the width until the cap: 320 wide gives 200 high, and 416 wide reaches 260.
 * The counter ignores touches, so a press on it still opens the slide beneath.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  carousel: { aspectRatio: 1.6, maxHeight: 260 },
  pager: { flex: 1 },
  counter: {
    position: 'absolute',
    right: spacing.space3,
    bottom: spacing.space3,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space2,
    paddingVertical: 2,
    borderRadius: radius.full,
    backgroundColor: veilColors.onPicture,
    pointerEvents: 'none',
  },
  counterText: { color: colors.textOnPrimary, fontWeight: '600' },
}));
