import { parseUrl } from '@/domain/parseUrl';
import { NO_VALUE } from '@/domain/plainText';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCode } from '@/i18n/textForCode';
import { openExternally } from '@/navigation/webPages';
import { ValueRow } from '@/ui/content/ValueRow';

import { Caption } from '../../common/Caption';
import { OutsideLink } from '../../common/OutsideLink';
import { Quote } from '../../common/Quote';
import { TitledCard } from '../../common/TitledCard';
import { formatDateTimeInTz } from '../../orderFormat';
import type { OrderDetail } from '../../orderTypes';

/**
 * Returns the host of a link to evidence. The other party provided the link, so its host is shown
 * instead of a text of their choice, and links that could open another app are rejected.
 */
const webHostOf = (url: string) => (/^https?:\/\//i.test(url) ? parseUrl(url)?.host : undefined);

export function DisputeCard({ order }: { order: OrderDetail }) {
  const { locale, t } = useI18n();
  if (order.orderStatus !== 'disputed' || !order.activeDispute) return null;
  const { reasonCode, submittedAt, description, evidence, coachResponseReason } =
    order.activeDispute;
  return (
    <TitledCard icon="alert-circle-outline" title={t('orders.dispute.contentTitle')} tone="warning">
      <ValueRow
        icon="flag-outline"
        label={t('orders.dispute.reasonLabel')}
        value={textForCode(t, 'orders.dispute.reason_', reasonCode, reasonCode || NO_VALUE)}
      />
      {submittedAt ? (
        <ValueRow
          icon="time-outline"
          label={t('orders.dispute.submittedAtLabel')}
          value={formatDateTimeInTz(submittedAt, locale, order.resort.timezone)}
        />
      ) : null}
      <Quote caption={t('orders.dispute.studentDescription')} text={description || NO_VALUE} />
      {evidence.length > 0 ? <Caption>{t('orders.dispute.evidenceTitle')}</Caption> : null}
      {evidence.map(({ url, note }, place) => {
        const label = note || fill(t('orders.dispute.viewEvidence'), { n: place + 1 });
        const host = webHostOf(url);
        return host ? (
          <OutsideLink
            key={place}
            icon="attach-outline"
            label={`${label} · ${host}`}
            onPress={() => openExternally(url)}
          />
        ) : (
          <ValueRow key={place} color="textSecondary" icon="attach-outline" value={label} />
        );
      })}
      {coachResponseReason ? (
        <Quote caption={t('orders.dispute.coachResponseLabel')} text={coachResponseReason} />
      ) : null}
    </TitledCard>
  );
}
