/*
 * Shows the coach the summary of an order and a list of statements to tick, and submits the
 * acceptance once each one is ticked. The ticks form one VisaAck object, which both enables the
 * button and is sent with the request. Closing and success go through the same wrapper, which
 * clears the ticks and the error before it tells the parent, because the sheet stays mounted while
 * hidden.
 */
import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import type { ApiResult } from '@/runtime/network/apiClient';
import { AppText } from '@/ui/content/AppText';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { ValueRow } from '@/ui/content/ValueRow';
import { AppButton } from '@/ui/controls/AppButton';
import { CheckRow } from '@/ui/controls/CheckRow';
import { Notice } from '@/ui/states/Notice';

import { OutsideLink } from '../common/OutsideLink';
import { Panel } from '../common/Panel';
import { useSubmission } from '../common/useSubmission';
import type { VisaAck } from '../ordersApi';
import { GoBackButton } from './GoBackButton';
import { OrderSheet, type OrderSheetProps } from './OrderSheet';

interface CoachApproveOrderSheetProps extends OrderSheetProps {
  /**
   * Texts ready for display; the sheet shows them without formatting them.
   */
  orderSummary: Record<'orderNo' | 'schedule' | 'resort' | 'riders' | 'expectedEarnings', string>;
  onOpenAgreement: () => void;
  submit: (visaAck: VisaAck) => Promise<ApiResult>;
}

/**
 * Pairs each field of the acknowledgement with the key of its text. The list drives both the rows
 * and the check on the button, so a point added here is shown and required together. The const
 * assertion keeps the field names literal, which lets them index the ticks.
 */
const POINTS = [
  ['visaWorkAuthorization', 'orders.coach.complianceVisa'],
  ['soleLegalLiability', 'orders.coach.complianceLiability'],
  ['indemnifyPlatform', 'orders.coach.complianceIndemnify'],
] as const;

/**
 * Serves as the first state and as the one to return to. Ticking a row copies the object, so this
 * constant stays unchanged.
 */
const NONE: VisaAck = {
  visaWorkAuthorization: false,
  soleLegalLiability: false,
  indemnifyPlatform: false,
};

/** Lets the coach accept an order. Each time it opens, all boxes are unticked. */
export function CoachApproveOrderSheet(sheet: CoachApproveOrderSheetProps) {
  const { orderNo, schedule, resort, riders, expectedEarnings } = sheet.orderSummary;
  const { t } = useI18n();
  const { busy, errorText, clearError, send } = useSubmission();
  const [ticked, setTicked] = useState(NONE);
  // Returns a handler and does nothing until that handler is called, so it can be used while
  // rendering. A failed request does not pass through it, which leaves the ticks in place for
  // another attempt.
  const resetThen = (callback: () => void) => () => {
    setTicked(NONE);
    clearError();
    callback();
  };
  return (
    <OrderSheet
      busy={busy}
      errorText={errorText}
      footer={
        <>
          <GoBackButton busy={busy} onPress={resetThen(sheet.onClose)} />
          <AppButton
            disabled={!POINTS.every(([point]) => ticked[point])}
            label={t('orders.coach.approveConfirm')}
            loading={busy}
            onPress={() => send(() => sheet.submit(ticked), resetThen(sheet.onSuccess))}
          />
        </>
      }
      onClose={resetThen(sheet.onClose)}
      title={t('orders.coach.approveTitle')}
      visible={sheet.visible}
    >
      <Panel>
        <SectionTitle title={t('orders.coach.orderSummaryTitle')} variant="h3" />
        <ValueRow label={t('orders.coach.orderNo')} value={orderNo} />
        <ValueRow label={t('orders.coach.lessonTime')} value={schedule} />
        <ValueRow label={t('orders.coach.lessonResort')} value={resort} />
        <ValueRow label={t('orders.detail.people')} value={riders} />
        <ValueRow
          color="primary"
          label={t('orders.coach.expectedEarnings')}
          value={expectedEarnings}
        />
      </Panel>
      <AppText color="textSecondary" variant="small">
        {t('orders.coach.approveComplianceHint')}
      </AppText>
      {POINTS.map(([point, text]) => (
        <CheckRow
          key={point}
          checked={ticked[point]}
          label={t(text)}
          onChange={(checked) => setTicked((before) => ({ ...before, [point]: checked }))}
        />
      ))}
      <Notice text={t('orders.coach.platformResponsibility')} />
      <OutsideLink label={t('orders.coach.viewAgreement')} onPress={sheet.onOpenAgreement} />
    </OrderSheet>
  );
}
