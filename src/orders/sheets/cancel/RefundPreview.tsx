/*
 * Presents the terms of a cancellation: one panel with the amounts and one note on the policy.
 * Both components only format the preview they are given and hold no state, so a refreshed preview
 * replaces the shown terms at once. The original cash and its refund have fixed rows, while other
 * amounts appear only when they apply.
 */
import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCode } from '@/i18n/textForCode';
import { AppText } from '@/ui/content/AppText';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { ValueRow } from '@/ui/content/ValueRow';
import { createStyles } from '@/ui/createStyles';

import { Caption } from '../../common/Caption';
import { Panel } from '../../common/Panel';
import { formatMoney } from '../../orderFormat';
import type { CancellationPreview } from '../../records/cancellation';
import { freeCancelDeadlineText } from './freeCancelDeadlineText';

interface PreviewProps {
  preview: CancellationPreview;
}

/** The refund, in the currencies in which it was paid. */
export function RefundBreakdown({ preview }: PreviewProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const { financial, paymentCount } = preview;
  // If this text is empty, the caption above the title is left out.
  const mode = textForCode(t, 'orders.cancel.mode_', preview.mode, '');
  // For the totals, which share the currency of the preview. The rows of single payments use the
  // currency of each payment instead, so they can differ from the totals.
  const cash = (amount: number | undefined) => formatMoney(amount, preview.currency, locale);
  const points = (count: number) => fill(t('orders.cancel.pointsValue'), { points: count });
  // The row for refunded points depends on the points originally paid, not on the refund: 500
  // points paid and 0 returned still gives a row with 0, so the learner sees the loss. Payments
  // are keyed by their place because two of them can share a channel. The hint about several
  // payments needs at least 2.
  return (
    <Panel aria-label={t('orders.cancel.breakdownTitle')} role="group">
      <View>
        {mode ? (
          <Caption color="primary" style={styles.mode}>
            {mode}
          </Caption>
        ) : null}
        <SectionTitle title={t('orders.cancel.breakdownTitle')} variant="h3" />
      </View>
      <ValueRow label={t('orders.cancel.originalCash')} value={cash(preview.originalCashAmount)} />
      <ValueRow
        label={t('orders.cancel.cashRefund')}
        strong
        value={cash(preview.cashRefundAmount)}
      />
      {preview.originalPoints > 0 ? (
        <ValueRow
          label={t('orders.cancel.pointsRefund')}
          strong
          value={points(preview.pointsRefund)}
        />
      ) : null}
      {financial.heldPointsRelease > 0 ? (
        <ValueRow
          label={t('orders.cancel.heldPointsRelease')}
          strong
          value={points(financial.heldPointsRelease)}
        />
      ) : null}
      {financial.paymentBreakdown.map(({ channel, refundAmount, currency }, place) => (
        <ValueRow
          key={place}
          label={fill(t('orders.cancel.paymentChannel'), {
            channel: textForCode(t, 'booking.payment.', channel, channel),
          })}
          value={formatMoney(refundAmount, currency, locale)}
        />
      ))}
      {financial.deductionsAmount > 0 ? (
        <ValueRow label={t('orders.cancel.deductions')} value={cash(financial.deductionsAmount)} />
      ) : null}
      {financial.nonrefundableAmount > 0 ? (
        <ValueRow
          label={t('orders.cancel.nonrefundable')}
          value={cash(financial.nonrefundableAmount)}
        />
      ) : null}
      {paymentCount > 1 ? (
        <Caption>{fill(t('orders.cancel.aggregateHint'), { count: paymentCount })}</Caption>
      ) : null}
    </Panel>
  );
}

/**
 * Explains the policy, the deadline for free cancellation and what happens next. The wording has
 * two variants, for paid and unpaid orders, and both the policy and the next step must follow the
 * same one.
 */
export function RefundPolicy({ preview }: PreviewProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const isUnpaid = preview.mode === 'unpaid';
  // The line is left out if there is no text for the deadline.
  const deadline = freeCancelDeadlineText(preview.freeCancelDeadlineAt, locale, t);
  // An unpaid order has no refund to wait for, so the estimate is dropped even if the preview
  // contains one. For other orders the object itself fills the text, so the names of its fields
  // must match the placeholders there.
  const arrival = isUnpaid ? undefined : preview.financial.refundEtaBusinessDays;
  return (
    <View style={styles.policy}>
      <AppText style={styles.title} variant="small">
        {t('orders.cancel.policyTitle')}
      </AppText>
      <Caption>{t(isUnpaid ? 'orders.cancel.policyUnpaid' : 'orders.cancel.policyFull')}</Caption>
      {deadline ? <Caption>{deadline}</Caption> : null}
      <Caption>{t(isUnpaid ? 'orders.cancel.nextUnpaid' : 'orders.cancel.nextRefund')}</Caption>
      {arrival ? <Caption>{fill(t('orders.cancel.refundEta'), arrival)}</Caption> : null}
    </View>
  );
}

/**
 * Shared by both components: the first style belongs to the breakdown, the other two to the
 * policy.
 */
const useStyles = createStyles(({ colors, spacing }) => ({
  mode: { fontWeight: '700', textTransform: 'uppercase' },
  policy: {
    gap: spacing.space1,
    paddingLeft: spacing.space3,
    borderLeftWidth: 3,
    borderLeftColor: colors.primary,
  },
  title: { fontWeight: '700' },
}));
