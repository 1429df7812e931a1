/*
 * Lists points, saved coaches and invitations with the figures from the account home. The rows
 * stay usable without figures, and a failed load adds a notice with a retry above them. Coaches
 * get another title and no row for saved coaches.
 */
import type { AccountBootstrap } from '@/accountApi/profileApi';
import { formatInstant, formatNumber } from '@/domain/formatters';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { Notice } from '@/ui/states/Notice';

import { AccountRow } from '../AccountRow';
import { AccountSection } from '../AccountSection';
import { openFromHome } from './openFromHome';

interface RewardsSectionProps {
  isCoach: boolean;
  /**
   * Undefined until the figures have loaded.
   */
  bootstrap: AccountBootstrap | undefined;
  failed: boolean;
  retry: () => void;
}

export function RewardsSection({ isCoach, bootstrap, failed, retry }: RewardsSectionProps) {
  const { locale, t } = useI18n();
  // Without figures `expiring` is 0, which leads to the ordinary subtitle below.
  const { expiring = 0, earliestExpiry } = bootstrap?.points ?? {};
  const date = formatInstant(earliestExpiry, locale, {});
  // The expiry text needs both a number and a date. With 120 points expiring and a date it names
  // both; with 120 points and no date the ordinary subtitle is used.
  const pointsSubtitle =
    expiring !== 0 && date
      ? fill(t('navigation.account.pointsExpiringSubtitle'), {
          points: formatNumber(expiring, locale),
          date,
        })
      : t('navigation.account.pointsSubtitle');
  // The values test the `bootstrap` object and not the number, so a real 0 is shown, but nothing
  // is shown before loading.
  return (
    <AccountSection
      notice={
        failed ? (
          <Notice
            action={{ label: t('common.retry'), onPress: retry }}
            icon="cloud-offline-outline"
            text={t('state.errorBody')}
            tone="warning"
          />
        ) : null
      }
      title={t(`navigation.account.section${isCoach ? 'Coach' : 'Student'}Rewards`)}
    >
      <AccountRow
        icon="diamond-outline"
        onPress={() => openFromHome('points')}
        subtitle={pointsSubtitle}
        title={t('navigation.account.points')}
        value={bootstrap && formatNumber(bootstrap.points.available, locale)}
      />
      {isCoach ? null : (
        <AccountRow
          icon="heart-outline"
          onPress={() => openFromHome('saved')}
          subtitle={t('navigation.saved.description')}
          title={t('navigation.account.savedCoaches')}
          value={bootstrap && formatNumber(bootstrap.savedCount, locale)}
        />
      )}
      <AccountRow
        icon="gift-outline"
        onPress={() => openFromHome('invite')}
        subtitle={t('navigation.account.inviteSubtitle')}
        title={t('navigation.account.invite')}
      />
    </AccountSection>
  );
}
