import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { IconDisc } from '@/ui/content/IconDisc';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import { openConsultationThread } from '../../bookingMoves';
import { useThreadOpening } from '../../useThreadOpening';

/** Shown for a day without free times. Offers the next day or a message to the coach. */
export function EmptyDay({ coachId, onNextDay }: { coachId: string; onNextDay: () => void }) {
  const { t } = useI18n();
  const styles = useStyles();
  const thread = useThreadOpening((page) => openConsultationThread(coachId, page));
  return (
    <Card>
      <View style={styles.row}>
        <IconDisc icon="calendar-outline" tone="neutral" />
        <AppText style={styles.grow} variant="small">
          {t('booking.emptySlotsCompact')}
        </AppText>
      </View>
      <View style={styles.row}>
        <AppButton
          accessibilityHint={t('booking.nextDay')}
          label={t('booking.nextDayShort')}
          onPress={onNextDay}
          size="sm"
          style={styles.grow}
        />
        <AppButton
          accessibilityHint={t('booking.contactCoach')}
          label={t('booking.contactCoachShort')}
          loading={thread.busy}
          onPress={thread.open}
          size="sm"
          style={styles.grow}
          variant="secondary"
        />
      </View>
      {thread.failed ? <Notice text={t('search.detailContactErrorToast')} tone="danger" /> : null}
    </Card>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  grow: { flex: 1 },
}));
