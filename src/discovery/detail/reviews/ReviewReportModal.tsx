import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppButton } from '@/ui/controls/AppButton';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { useTheme } from '@/ui/theme';

import type { ReviewReport } from './useReviewReport';

const REASONS: [string, MessageKey][] = [
  ['spam', 'search.detailReviewReportSpam'],
  ['harassment', 'search.detailReviewReportHarassment'],
  ['false_information', 'search.detailReviewReportFalse'],
  ['hate_or_threat', 'search.detailReviewReportThreat'],
  ['other', 'search.detailReviewReportOther'],
];

/** Asks for the reason for reporting a review. Choosing one sends the report. */
export function ReviewReportModal({ report }: { report: ReviewReport }) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { reviewId, busy, close, submit } = report;
  return (
    <BottomSheet
      closeLabel={t('common.cancel')}
      footer={
        <AppButton disabled={busy} label={t('common.cancel')} onPress={close} variant="secondary" />
      }
      onClose={close}
      subtitle={t('search.detailReviewReportBody')}
      title={t('search.detailReviewReportTitle')}
      visible={reviewId !== undefined}
    >
      {REASONS.map(([code, label]) => (
        <AppPressable key={code} disabled={busy} onPress={() => submit(code)} style={styles.reason}>
          <AppText style={styles.label} variant="h3">
            {t(label)}
          </AppText>
          <Icon color={colors.textSecondary} name="chevron-forward" size={18} />
        </AppPressable>
      ))}
    </BottomSheet>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  reason: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    paddingHorizontal: spacing.space4,
    borderRadius: radius.lg,
    backgroundColor: colors.pageBackground,
  },
  label: { flex: 1 },
}));
