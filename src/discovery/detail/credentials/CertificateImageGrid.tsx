/*
 * Lays out up to four certificate pictures in a wrapping grid. Each tile decides for itself
 * between the picture and a placeholder of the same size, so one failed picture neither moves nor
 * hides the others. The addresses are not requested here: they arrive as `fileUrl` on the
 * certifications, and a tile changes from placeholder to picture when its address is filled in.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

import type { CoachCertification } from '../../coachDetailTypes';
import { certificationTitle } from './credentialRules';

/**
 * The limit counts certifications, not pictures: with six certifications the first four get a
 * tile, even if one of them has no address.
 */
const MAX_IMAGES = 4;

/** Pictures of the certificates, two in a row. */
export function CertificateImageGrid({ certifications }: { certifications: CoachCertification[] }) {
  const styles = useStyles();
  return (
    <View style={styles.grid}>
      {certifications.slice(0, MAX_IMAGES).map((certification) => (
        <CertificateImage key={certification.displayKey} certification={certification} />
      ))}
    </View>
  );
}

function CertificateImage({ certification }: { certification: CoachCertification }) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // Belongs to one tile and survives new props, because `displayKey` keeps the tile mounted.
  // Hiding the grid unmounts it, so the next showing starts with false again.
  const [failed, setFailed] = useState(false);
  const { fileUrl, imageLoadable } = certification;
  // An address alone is not enough: `imageLoadable` must be set too, which `withCertificateImages`
  // does together with `fileUrl`.
  if (fileUrl && imageLoadable && !failed) {
    return (
      <OptimizedMediaImage
        accessibilityLabel={certificationTitle(certification)}
        onError={() => setFailed(true)}
        privacy="private"
        style={styles.image}
        uri={fileUrl}
        variant="thumbnail"
      />
    );
  }
  // Also what the reader sees while the addresses are still being requested, since `fileUrl` is
  // not set until then.
  return (
    <View style={[styles.image, styles.missing]}>
      <Icon color={colors.textSecondary} name="image-outline" size={24} />
      <AppText color="textSecondary" style={styles.missingText} variant="caption">
        {t('search.detailCertificateImageUnavailable')}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  // Two pictures fill a row at any width.
  image: {
    flexBasis: '40%',
    flexGrow: 1,
    maxWidth: '49%',
    aspectRatio: 4 / 3,
    borderRadius: radius.md,
  },
  missing: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.space1,
    padding: spacing.space2,
    backgroundColor: colors.pageBackground,
  },
  missingText: { textAlign: 'center' },
}));
