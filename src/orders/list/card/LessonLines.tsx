import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { labelled } from '@/i18n/labelled';
import { AppText } from '@/ui/content/AppText';
import { DetailPill } from '@/ui/content/DetailPill';
import { Icon, type IconName } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { toneColors, useTheme } from '@/ui/theme';

import {
  formatDateTimeInTz,
  formatSlotRange,
  localizedResortName,
  normalizeOrderSlots,
  orderAutoCompleteAt,
} from '../../orderFormat';
import type { OrderListItem, OrderSlot } from '../../orderTypes';
import { answerDeadlineOf, bookedSlotsOf } from './cardRules';

interface LessonLine {
  icon: IconName;
  text: string;
  tone?: string;
}

/** The times and the place of a lesson, and until when somebody has to act. */
export function useLessonLines(order: OrderListItem): LessonLine[] {
  const { locale, t } = useI18n();
  const { colors } = useTheme();
  const { status, snapshot_json: snapshot, resort } = order;
  const answerBy = answerDeadlineOf(order);
  const zone = resort?.timezone;
  const request = status === 'reschedule_pending' ? snapshot?.reschedule_request : undefined;
  const requested = normalizeOrderSlots(request?.newSlots, request?.newStartAt, request?.newEndAt);
  const completesAt =
    status === 'pending_completion_confirmation' ? orderAutoCompleteAt(order.end_at) : null;

  const slotLines = (slots: OrderSlot[], name: string, tone?: string): LessonLine[] =>
    slots.map((slot, place) => {
      const range = formatSlotRange(slot, locale, zone);
      const text = place === 0 && requested.length > 0 ? labelled(locale, name, range) : range;
      return { icon: 'calendar-outline', text, ...(tone && { tone }) };
    });
  const deadlineLines = (text: string, time: string | number | null): LessonLine[] =>
    time === null
      ? []
      : [
          {
            icon: 'hourglass-outline',
            text: fill(text, { time: formatDateTimeInTz(time, locale, zone) }),
            tone: toneColors.warning.text,
          },
        ];

  return [
    ...slotLines(bookedSlotsOf(order), t('orders.reschedule.originalTime')),
    ...slotLines(requested, t('orders.reschedule.newTime'), colors.textLink),
    { icon: 'location-outline', text: localizedResortName(resort, locale) },
    ...deadlineLines(t('orders.coachList.answerBy'), answerBy),
    ...deadlineLines(t('orders.list.autoCompleteAtCompact'), completesAt),
  ];
}

/** The lines, and below them the number of learners and the duration. */
export function LessonLines({ order, lines }: { order: OrderListItem; lines: LessonLine[] }) {
  const styles = useStyles();
  const { hours } = order;
  const riders = (order.adult_count ?? 0) + (order.child_count ?? 0);
  return (
    <View style={styles.lines}>
      {lines.map((line, place) => (
        <MetaRow key={place} {...line} />
      ))}
      <View style={styles.chips}>
        {riders > 0 ? <DetailPill icon="people-outline" label={`${riders}`} /> : null}
        {hours ? <DetailPill icon="time-outline" label={`${hours}h`} /> : null}
      </View>
    </View>
  );
}

function MetaRow({ icon, text, tone }: LessonLine) {
  const { colors } = useTheme();
  const styles = useStyles();
  const color = tone ?? colors.textSecondary;
  return (
    <View style={styles.row}>
      <Icon color={color} name={icon} size={15} />
      <AppText numberOfLines={2} style={[styles.text, { color }]} variant="caption">
        {text}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  lines: { gap: spacing.space1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  text: { flex: 1 },
  chips: { flexDirection: 'row', gap: spacing.space2, marginTop: spacing.space1 },
}));
