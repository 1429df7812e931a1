/*
 * Draws one certification as a row with a flag, a title and a line of details. The texts come from
 * the rules in `credentialRules`, while this component chooses the surface from the level, the
 * match and the expiry. Each text is cut to one line, so rows keep an even height whatever the
 * data holds.
 */
import { View } from 'react-native';

import { dotted } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';
import { medalSurfaces } from '@/ui/theme';

import type { CoachCertification } from '../../coachDetailTypes';
import { certificationOrigin, certificationTitle } from './credentialRules';

/** One certification, tinted by its level and faded when it has expired. */
export function CertificationRow({ certification }: { certification: CoachCertification }) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const { expired, flag, levelKey, matched } = certification;
  // May hold undefined or false entries, for a missing sport or a certification that is still
  // valid; they go to `dotted` as they are.
  const details = [
    ...certificationOrigin(certification, t, locale),
    expired && t('search.detailExpiredCert'),
  ];
  // A level colour needs both a match and a valid certification. An expired `level_3` row is
  // therefore neutral rather than gold, and gets the dashed, faded style on top.
  const tint = matched && !expired ? styles[tintOf(levelKey)] : styles.neutral;
  return (
    <View style={[styles.row, tint, expired && styles.expired]}>
      <AppText style={styles.flag} variant="h2">
        {flag}
      </AppText>
      <View style={styles.texts}>
        <AppText numberOfLines={1} variant="h3">
          {certificationTitle(certification)}
        </AppText>
        <AppText color="textSecondary" numberOfLines={1} variant="caption">
          {dotted(...details)}
        </AppText>
      </View>
    </View>
  );
}

/**
 * The results are keys of the styles below, so a new name needs a style too. A missing or unknown
 * level gives `plain`, which has a border colour but no background of its own.
 */
function tintOf(levelKey: string | undefined) {
  if (levelKey === 'level_3') return 'gold';
  if (levelKey === 'level_2') return 'silver';
  return levelKey === 'level_1' ? 'blue' : 'plain';
}

/**
 * `gold`, `silver` and `blue` come from `medalSurfaces`; the other surfaces are defined here.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space2,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  ...medalSurfaces,
  plain: { borderColor: colors.border },
  neutral: { backgroundColor: colors.pageBackground, borderColor: colors.border },
  expired: { borderStyle: 'dashed', opacity: 0.55 },
  flag: { minWidth: 28, textAlign: 'center' },
  texts: { flex: 1 },
}));
