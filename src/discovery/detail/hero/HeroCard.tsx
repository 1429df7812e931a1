/*
 * Draws the card at the top of a coach's page: pictures, name, rating, sport and verification
 * pills. Whether there are media decides the layout. With media, a carousel comes first and the
 * save and share actions lie over it as icons; without, the same actions appear as labelled
 * buttons under the name. The card keeps no state and passes presses up to its parent.
 */
import { View } from 'react-native';

import { nationalityFlag } from '@/domain/nationalityFlag';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { AppText } from '@/ui/content/AppText';
import { DetailPill } from '@/ui/content/DetailPill';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { cardSurface, useTheme } from '@/ui/theme';

import type { CoachDetailMediaItem, MobileCoachDetail } from '../../coachDetailTypes';
import { sportText } from '../../common/coachTexts';
import { certificationTitle } from '../credentials/credentialRules';
import { MediaCarousel } from './MediaCarousel';
import { SaveAndShareButtons, SaveAndShareGlyphs, type SaveAndShareProps } from './SaveAndShare';

interface HeroCardProps extends SaveAndShareProps {
  coach: MobileCoachDetail;
  /** In display order. */
  media: CoachDetailMediaItem[];
  /**
   * Receives the position in `media`, so the parent must open its full-size view with the same
   * list in the same order.
   */
  onOpenMedia: (index: number) => void;
}

/**
 * `actions` collects the remaining props, which are those of `SaveAndShareProps`, and goes
 * unchanged to whichever form of the buttons is shown.
 */
export function HeroCard({ coach, media, onOpenMedia, ...actions }: HeroCardProps) {
  const { locale, t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // A rating of 0 or a missing one shows the text for a new coach instead of a number; otherwise
  // one decimal is kept, so 4.86 reads "4.9".
  const { avatarUrl, avgRating, nationality, publicName, ratingCount, sportType } = coach;
  // With a count of zero the first pill states the verified identity instead of a number of
  // credentials. The second pill appears only with a top certification.
  const { activeCertificateCount: count, topCertification } = coach.trustSummary;
  const hasMedia = media.length > 0;
  // Holds the wording that fits the count; the number itself is put before it where the rating is
  // drawn.
  const reviews = textForCount(t, locale, 'search.reviews', { count: ratingCount });
  return (
    <View style={styles.card}>
      {hasMedia ? (
        <View>
          <MediaCarousel media={media} onOpen={onOpenMedia} />
          <SaveAndShareGlyphs {...actions} />
        </View>
      ) : null}
      <View style={styles.body}>
        <View style={styles.who}>
          <OptimizedMediaImage style={styles.avatar} uri={avatarUrl} variant="avatar" />
          <View style={styles.texts}>
            <AppText numberOfLines={2} role="heading" variant="h2">
              {[nationalityFlag(nationality), publicName].filter(Boolean).join(' ')}
            </AppText>
            <View style={styles.rating}>
              <Icon color={colors.warning} name="star" size={16} />
              <AppText style={styles.score} variant="small">
                {avgRating ? avgRating.toFixed(1) : t('search.newCoach')}
              </AppText>
              <AppText color="textSecondary" variant="small">
                {`· ${ratingCount} ${reviews}`}
              </AppText>
            </View>
            <AppText color="textSecondary" variant="small">
              {sportText(t, sportType)}
            </AppText>
          </View>
        </View>
        {hasMedia ? null : <SaveAndShareButtons {...actions} />}
        <View style={styles.pills}>
          <DetailPill
            icon="shield-checkmark-outline"
            label={
              count
                ? textForCount(t, locale, 'search.detailVerifiedCredentialCountShort', { count })
                : t('search.detailIdentityVerifiedTitle')
            }
            tone="strong"
          />
          {topCertification ? (
            <DetailPill icon="ribbon-outline" label={certificationTitle(topCertification)} />
          ) : null}
        </View>
      </View>
    </View>
  );
}

/**
 * `overflow` clips the carousel to the outline of the card. The body has the padding instead of
 * the card, so that the pictures reach the edges.
 */
const useStyles = createStyles(({ radius, spacing }) => ({
  card: {
    ...cardSurface,
    overflow: 'hidden',
  },
  body: { gap: spacing.space4, padding: spacing.space4 },
  who: { flexDirection: 'row', alignItems: 'center', gap: spacing.space4 },
  avatar: { width: 72, height: 72, borderRadius: radius.full },
  texts: { flex: 1 },
  rating: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.space1 },
  score: { fontWeight: '700' },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
}));
