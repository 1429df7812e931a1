// The cards that every order has: the lesson, its terms and the people.
import { NO_VALUE } from '@/domain/plainText';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { openExternally } from '@/navigation/webPages';
import { AppText } from '@/ui/content/AppText';
import { ValueRow } from '@/ui/content/ValueRow';
import { toneColors } from '@/ui/theme';

import { OutsideLink } from '../../common/OutsideLink';
import { PolicyHint } from '../../common/PolicyHint';
import { TitledCard } from '../../common/TitledCard';
import {
  freeCancelDeadlineOf,
  isFreeCancelOver,
  lessonSlotsOf,
  resortTextOf,
} from '../../orderFacts';
import { formatDateTimeInTz, formatSlotRange } from '../../orderFormat';
import type { OrderDetail } from '../../orderTypes';

export function LessonCard({ order }: { order: OrderDetail }) {
  const { locale, t } = useI18n();
  const zone = order.resort.timezone;
  const { note } = order.contact;
  const person = order.viewerRole === 'coach' ? order.contact : order.coach;
  return (
    <TitledCard icon="calendar-outline" title={t('orders.detail.bookingDetails')}>
      <ValueRow icon="person-outline" value={person.name || NO_VALUE} />
      <ValueRow icon="location-outline" value={resortTextOf(order)} />
      {zone ? <PolicyHint text={t('orders.detail.resortLocalTime')} /> : null}
      {lessonSlotsOf(order).map((slot, place) => (
        <ValueRow key={place} icon="time-outline" value={formatSlotRange(slot, locale, zone)} />
      ))}
      <ValueRow
        icon="pricetag-outline"
        value={t(`orders.detail.lesson${order.lessonType === 'group' ? 'Group' : 'Private'}`)}
      />
      <ValueRow
        icon="people-outline"
        value={textForCount(t, locale, 'booking.riderComposition', {
          adults: order.adultCount,
          children: order.childCount,
        })}
      />
      <ValueRow
        icon="hourglass-outline"
        label={t('orders.detail.duration')}
        value={fill(t('orders.list.hours'), { h: order.hours })}
      />
      {order.orderNo ? (
        <ValueRow icon="receipt-outline" label={t('orders.detail.orderNo')} value={order.orderNo} />
      ) : null}
      {note ? (
        <ValueRow icon="document-text-outline" label={t('orders.detail.note')} value={note} />
      ) : null}
    </TitledCard>
  );
}

const NOT_ACCEPTED = ['pending_payment', 'paid_pending_coach_confirm'];
const ACCEPTED = [
  'coach_confirmed',
  'reschedule_pending',
  'pending_topup',
  'class_in_progress',
  'pending_completion_confirmation',
  'completed',
  'disputed',
];

export function PolicyCard({ order }: { order: OrderDetail }) {
  const { locale, t } = useI18n();
  const { orderStatus: status, rescheduleUsed, freeCancelDays: days } = order;
  const hasPassed = isFreeCancelOver(order);
  const isOver = hasPassed && ACCEPTED.includes(status);

  function policy() {
    if (isOver) return t('orders.detail.freeCancelOver');
    if (hasPassed && NOT_ACCEPTED.includes(status)) {
      return t('orders.detail.freeCancelUntilAccepted');
    }
    if (!rescheduleUsed) return fill(t('orders.detail.policyText'), { days });
    const time = formatDateTimeInTz(freeCancelDeadlineOf(order), locale, order.resort.timezone);
    return fill(t('orders.detail.freeCancelUntil'), { time });
  }

  return (
    <TitledCard icon="shield-checkmark-outline" title={t('orders.detail.cancellationPolicy')}>
      <AppText
        color="textSecondary"
        style={isOver && { color: toneColors.warning.text }}
        variant="small"
      >
        {policy()}
      </AppText>
    </TitledCard>
  );
}

interface ContactCardProps {
  order: OrderDetail;
  /** Whether a tap on the number calls it. */
  canCall?: boolean;
}

export function ContactCard({ order: { contact }, canCall = false }: ContactCardProps) {
  const { t } = useI18n();
  const number = contact.phone.replace(/[^+\d]/g, '');
  return (
    <TitledCard icon="person-circle-outline" title={t('orders.detail.contactInfo')}>
      <ValueRow icon="person-outline" value={contact.name || NO_VALUE} />
      {canCall && number ? (
        <OutsideLink
          icon="call-outline"
          label={contact.phone}
          onPress={() => openExternally(`tel:${number}`)}
        />
      ) : (
        <ValueRow icon="call-outline" value={contact.phone || NO_VALUE} />
      )}
      <ValueRow icon="mail-outline" value={contact.email || NO_VALUE} />
    </TitledCard>
  );
}
