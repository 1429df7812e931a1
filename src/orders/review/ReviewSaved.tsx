/*
 * Confirms a saved review and shows the stars that were given. The values come from the
 * `ReviewSuccess` that the editor reported, so nothing is loaded here. The wording differs between
 * a new review, which mentions points, and an edited one, which does not.
 */
import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { IconDisc } from '@/ui/content/IconDisc';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';

import { StarSelector } from './StarSelector';
import type { ReviewSuccess } from './useReviewEditor';

/**
 * The stars have no `onChange`, which makes them read-only; the button is the one control that
 * acts.
 */
export function ReviewSaved({ stars, points, onDone }: ReviewSuccess & { onDone: () => void }) {
  const { t } = useI18n();
  const styles = useStyles();
  // Compares with undefined rather than testing for a falsy value, so a new review that earns 0
  // points still gets the text for new reviews.
  const isEdit = points === undefined;
  // The words sit in a polite live region, so a screen reader can announce the result without
  // interrupting.
  return (
    <AppScreen style={styles.page}>
      <View aria-live="polite" style={styles.words}>
        <IconDisc icon="checkmark-circle" size={88} tone="success" />
        <AppText role="heading" style={styles.centred} variant="h1">
          {t(isEdit ? 'orders.review.updatedTitle' : 'orders.review.successTitle')}
        </AppText>
        <AppText color="textSecondary" style={styles.centred}>
          {isEdit
            ? t('orders.review.updatedBody')
            : fill(t('orders.review.successBody'), { points })}
        </AppText>
      </View>
      <StarSelector label={t('orders.review.overallTitle')} value={stars} />
      <AppButton label={t('orders.review.done')} onPress={() => onDone()} />
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  page: { justifyContent: 'center', gap: spacing.space5 },
  words: { alignItems: 'center', gap: spacing.space2 },
  centred: { textAlign: 'center' },
}));
