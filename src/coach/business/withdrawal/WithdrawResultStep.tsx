/*
 * Confirms a withdrawal that has been made. The draft tells what the coach chose, namely the
 * method, place and time, while the result supplies the id and the status. The two are combined
 * without a check that they belong together.
 */
import { View } from 'react-native';

import { dotted } from '@/domain/plainText';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { IconDisc } from '@/ui/content/IconDisc';
import { StatusPill } from '@/ui/content/StatusPill';
import { createStyles } from '@/ui/createStyles';

import { timeText } from '../businessTexts';
import type { MadeWithdrawal } from '../records/walletRecords';
import type { WithdrawalDraft } from './withdrawalDraft';
import { withdrawalAppearance, withdrawalStatusText } from './withdrawalStatus';

interface WithdrawResultStepProps {
  draft: WithdrawalDraft;
  result: MadeWithdrawal;
}

/**
 * The draft is still read after the submission, so its choices must be kept until the sheet
 * closes.
 */
export function WithdrawResultStep({ draft, result: { id, status } }: WithdrawResultStepProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const { method, location, slot } = draft;
  // Cash always gets its own heading, but the line with the place and time needs both to be known.
  const isCash = method === 'cash_pickup';
  // The polite live region lets a screen reader announce the result without interrupting. The
  // check mark is fixed, while the pill follows the status. The id can be selected for copying,
  // and its line is dropped if there is none.
  return (
    <View aria-live="polite" style={styles.result}>
      <IconDisc icon="checkmark-circle" size={80} tone="success" />
      <AppText role="heading" style={styles.text} variant="h2">
        {t(isCash ? 'coachWallet.cashScheduled' : 'coachWallet.submitted')}
      </AppText>
      {isCash && location && slot ? (
        <AppText style={styles.text} variant="small">
          {dotted(
            location.name[locale],
            timeText(slot.startsAt, 'dateAndTime', locale, location.timezone),
          )}
        </AppText>
      ) : null}
      {id ? (
        <AppText color="textSecondary" selectable style={styles.text} variant="caption">
          {fill(t('coachWallet.requestId'), { id })}
        </AppText>
      ) : null}
      <StatusPill
        label={withdrawalStatusText(status, t)}
        style={styles.status}
        tone={withdrawalAppearance(status).tone}
      />
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  result: { alignItems: 'center', gap: spacing.space3, paddingVertical: spacing.space4 },
  text: { textAlign: 'center' },
  status: { alignSelf: 'center' },
}));
