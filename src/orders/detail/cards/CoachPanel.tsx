import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { type Tone, useTheme } from '@/ui/theme';

import { Panel } from '../../common/Panel';
import type { OrderDetail } from '../../orderTypes';

function taskOf({ orderStatus, activeDisputeStatus }: OrderDetail) {
  switch (orderStatus) {
    case 'paid_pending_coach_confirm':
      return 'Confirm';
    case 'reschedule_pending':
      return 'Reschedule';
    case 'disputed':
      return activeDisputeStatus === 'submitted' ? 'Dispute' : undefined;
    case 'coach_confirmed':
      return 'Ready';
    case 'completed':
    case 'cancelled':
    case 'coach_rejected':
    case 'refunded':
      return 'Closed';
    default:
      return undefined;
  }
}

/** Explains to the coach what to do next for this order. */
export function CoachPanel({ order, tone }: { order: OrderDetail; tone: Tone }) {
  const { t } = useI18n();
  const { spacing } = useTheme();
  const task = taskOf(order);
  if (!task) return null;
  return (
    <Panel style={{ padding: spacing.space4 }} tone={tone}>
      <SectionTitle title={t(`orders.detail.coachPanel${task}Title`)} variant="h3" />
      <AppText variant="small">{t(`orders.detail.coachPanel${task}Desc`)}</AppText>
    </Panel>
  );
}
