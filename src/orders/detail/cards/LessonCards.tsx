// The cards that every order has: the lesson, its terms and the people.
import { NO_VALUE } from '@/domain/plainText';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { ValueRow } from '@/ui/content/ValueRow';

import { PolicyHint } from '../../common/PolicyHint';
import { TitledCard } from '../../common/TitledCard';
import { lessonSlotsOf, resortTextOf } from '../../orderFacts';
import { formatSlotRange } from '../../orderFormat';
import type { OrderDetail } from '../../orderTypes';

export function LessonCard({ order }: { order: OrderDetail }) {
  const { locale, t } = useI18n();
  const zone = order.resort.timezone;
  const { note } = order.contact;
  return (
    <TitledCard icon="calendar-outline" title={t('orders.detail.bookingDetails')}>
      <ValueRow icon="person-outline" value={order.coach.name || NO_VALUE} />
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
        label={t('orders.detail.people')}
        value={`${order.adultCount + order.childCount}`}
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

export function PolicyCard({ order }: { order: OrderDetail }) {
  const { t } = useI18n();
  return (
    <TitledCard icon="shield-checkmark-outline" title={t('orders.detail.cancellationPolicy')}>
      <AppText color="textSecondary" variant="small">
        {fill(t('orders.detail.policyText'), { days: order.freeCancelDays })}
      </AppText>
    </TitledCard>
  );
}

export function ContactCard({ order: { contact } }: { order: OrderDetail }) {
  const { t } = useI18n();
  return (
    <TitledCard icon="person-circle-outline" title={t('orders.detail.contactInfo')}>
      <ValueRow icon="person-outline" value={contact.name || NO_VALUE} />
      <ValueRow icon="call-outline" value={contact.phone || NO_VALUE} />
      <ValueRow icon="mail-outline" value={contact.email || NO_VALUE} />
    </TitledCard>
  );
}
