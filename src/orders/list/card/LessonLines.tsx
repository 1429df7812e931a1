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

/** The time, place, number of learners and duration of a lesson. */
export function LessonLines({ order }: { order: OrderListItem }) {
  const { locale, t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { status, snapshot_json: snapshot, hours } = order;
  const answerBy = answerDeadlineOf(order);
  const zone = order.resort?.timezone;
  const request = status === 'reschedule_pending' ? snapshot?.reschedule_request : undefined;
  const booked = bookedSlotsOf(order);
  const requested = normalizeOrderSlots(request?.newSlots, request?.newStartAt, request?.newEndAt);
  const completesAt =
    status === 'pending_completion_confirmation' ? orderAutoCompleteAt(order.end_at) : null;
  const riders = (order.adult_count ?? 0) + (order.child_count ?? 0);

  const slotLines = (slots: OrderSlot[], name: string, tone?: string) =>
    slots.map((slot, place) => {
      const range = formatSlotRange(slot, locale, zone);
      const text = place === 0 && requested.length > 0 ? labelled(locale, name, range) : range;
      return <MetaRow key={place} icon="calendar-outline" text={text} tone={tone} />;
    });

  return (
    <View style={styles.lines}>
      {slotLines(booked, t('orders.reschedule.originalTime'))}
      {slotLines(requested, t('orders.reschedule.newTime'), colors.textLink)}
      <MetaRow icon="location-outline" text={localizedResortName(order.resort, locale)} />
      {answerBy ? (
        <MetaRow
          icon="hourglass-outline"
          text={fill(t('orders.coachList.answerBy'), {
            time: formatDateTimeInTz(answerBy, locale, zone),
          })}
          tone={toneColors.warning.text}
        />
      ) : null}
      {completesAt === null ? null : (
        <MetaRow
          icon="hourglass-outline"
          text={fill(t('orders.list.autoCompleteAtCompact'), {
            time: formatDateTimeInTz(completesAt, locale, zone),
          })}
          tone={toneColors.warning.text}
        />
      )}
      <View style={styles.chips}>
        {riders > 0 ? <DetailPill icon="people-outline" label={`${riders}`} /> : null}
        {hours ? <DetailPill icon="time-outline" label={`${hours}h`} /> : null}
      </View>
    </View>
  );
}

function MetaRow({
  icon,
  text,
  tone,
}: {
  icon: IconName;
  text: string;
  tone?: string | undefined;
}) {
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
