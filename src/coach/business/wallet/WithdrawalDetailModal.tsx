/*
 * Shows one withdrawal in a bottom sheet: its amounts, status, times and request id. The detail
 * passed in is enough for that. The full record only adds the rejection note and the cash pickup
 * appointment, so the sheet also works before the record has been loaded.
 */
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { ValueRow } from '@/ui/content/ValueRow';
import { AppButton } from '@/ui/controls/AppButton';
import { BottomSheet } from '@/ui/overlays/BottomSheet';

import { timeText } from '../businessTexts';
import type { MoneyUnit, WithdrawalRecord } from '../records/walletRecords';
import { WithdrawalAmounts } from '../withdrawal/WithdrawalAmounts';
import { withdrawalStatusText } from '../withdrawal/withdrawalStatus';
import type { WithdrawalDetail } from './walletRules';

interface WithdrawalDetailModalProps {
  /**
   * What the pressed row knew about the withdrawal. It is a snapshot, and isn't replaced when the
   * list loads newer data.
   */
  detail: WithdrawalDetail;
  unit: MoneyUnit;
  /** Undefined while its page of the list has not been loaded. */
  withdrawal: WithdrawalRecord | undefined;
  onClose: () => void;
}

export function WithdrawalDetailModal({
  detail,
  unit,
  withdrawal,
  onClose,
}: WithdrawalDetailModalProps) {
  const { locale, t } = useI18n();
  // Whatever is left after taking out these three fields is spread into WithdrawalAmounts, so a
  // field added to the detail type arrives there as a prop too.
  const { id, status, createdAt, ...amounts } = detail;
  // Undefined if the record isn't loaded, has no cash pickup or has no appointment, and then both
  // pickup rows are left out. The pickup time is formatted in the location's time zone, whereas
  // the creation time below is given no zone.
  const appointment = withdrawal?.cashPickup?.appointment;
  return (
    <BottomSheet
      closeButton
      closeLabel={t('common.close')}
      footer={<AppButton label={t('common.close')} onPress={onClose} variant="secondary" />}
      onClose={onClose}
      title={t('coachWallet.withdrawalDetailTitle')}
      visible
    >
      <WithdrawalAmounts {...amounts} unit={unit} />
      <ValueRow label={t('coachWallet.withdrawalStatus')} value={withdrawalStatusText(status, t)} />
      {status === 'rejected' ? (
        <AppText color="danger" variant="caption">
          {withdrawal?.rejectionNote ?? t('coachWallet.rejectedHelp')}
        </AppText>
      ) : null}
      {appointment ? (
        <>
          <ValueRow
            label={t('coachWallet.pickupLocation')}
            value={`${appointment.location.name[locale]}\n${appointment.location.address[locale]}`}
          />
          <ValueRow
            label={t('coachWallet.pickupTime')}
            value={timeText(
              appointment.startsAt,
              'appointment',
              locale,
              appointment.location.timezone,
            )}
          />
        </>
      ) : null}
      <AppText color="textSecondary" variant="caption">
        {timeText(createdAt, 'longDateAndTime', locale)}
      </AppText>
      <AppText color="textSecondary" selectable variant="caption">
        {fill(t('coachWallet.requestId'), { id })}
      </AppText>
    </BottomSheet>
  );
}
