import { View } from 'react-native';

import { dotted } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { ValueRow } from '@/ui/content/ValueRow';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

import {
  BOARD_TYPE_LABELS,
  LESSON_TYPE_LABELS,
  riderComposition,
  slotDay,
  slotTimes,
} from '../lessonTexts';
import type { StepProps } from '../stepProps';
import { useWizardFields } from '../useBookingWizard';

/** The lesson to be booked. */
export function BookingTicket({ wizard }: Pick<StepProps, 'wizard'>) {
  const { t, locale } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const lesson = useWizardFields(
    wizard,
    'selectedSlots',
    'selectedResort',
    'timeZone',
    'adultCount',
    'childCount',
    'lessonType',
    'sportType',
  );
  const { timeZone, lessonType, sportType } = lesson;
  const kind = dotted(
    t(LESSON_TYPE_LABELS[lessonType]),
    sportType && t(BOARD_TYPE_LABELS[sportType]),
  );
  return (
    <View style={styles.ticket}>
      <View style={styles.head}>
        <View style={styles.brand}>
          <AppText style={[styles.white, styles.grow]} variant="caption">
            {t('booking.time')}
          </AppText>
          <Icon color={colors.textOnPrimary} name="snow" size={14} />
          <AppText style={[styles.white, styles.wordmark]} variant="caption">
            TARNOVA
          </AppText>
        </View>
        {lesson.selectedSlots.map((slot) => (
          <AppText key={slot.id} style={styles.white} variant="h3">
            {`${slotDay(slot, timeZone, locale)} ${slotTimes(slot, timeZone)}`}
          </AppText>
        ))}
      </View>
      <View style={styles.rows}>
        <ValueRow label={t('booking.resort')} value={lesson.selectedResort?.name || '-'} />
        <ValueRow label={t('booking.riders')} value={riderComposition(lesson, t, locale)} />
        <ValueRow label={t('booking.lessonType')} value={kind} />
      </View>
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  ticket: { borderRadius: radius.lg, backgroundColor: colors.pageBackground, overflow: 'hidden' },
  head: { gap: 2, padding: spacing.space3, backgroundColor: colors.primaryDark },
  brand: { flexDirection: 'row', alignItems: 'center', gap: spacing.space1 },
  grow: { flex: 1 },
  white: { color: colors.textOnPrimary },
  wordmark: { fontWeight: '700', letterSpacing: 1.5 },
  rows: { gap: spacing.space2, padding: spacing.space3 },
}));
