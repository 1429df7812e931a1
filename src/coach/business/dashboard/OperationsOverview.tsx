import { View } from 'react-native';

import { formatNumber } from '@/domain/formatters';
import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import { moneyText, scoreOutOfFive } from '../businessTexts';
import { compactAvailabilityHours } from './coachWorkspaceSelectors';
import type { DashboardPartProps } from './dashboardActions';
import { Metric, TileSection } from './Tiles';

interface OperationsOverviewProps extends DashboardPartProps {
  onRetry: () => void;
}

/** Income, open hours and rating. */
export function OperationsOverview({ record, actions, onRetry }: OperationsOverviewProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const { income, averageRating, ratingCount } = record.overview;
  const { status, availableHours14d } = record.availabilityHealth;
  return (
    <TileSection title={t('coachOperations.overview')}>
      {income ? (
        <>
          <Metric
            icon="checkmark-done-outline"
            label={t('coachOperations.settledMonth')}
            onPress={actions.openWallet}
            tone="blue"
            value={moneyText(income.settledThisMonthMinor, income, locale)}
          />
          <Metric
            icon="sparkles-outline"
            label={t('coachOperations.estimatedIncome')}
            onPress={actions.openWallet}
            tone="gold"
            value={moneyText(income.estimatedIncomeMinor, income, locale)}
          />
        </>
      ) : (
        <View aria-live="polite" role="alert" style={styles.whole}>
          <Notice
            action={{ label: t('coachOperations.financialRetry'), onPress: onRetry }}
            icon="wallet-outline"
            text={t('coachOperations.financialUnavailableBody')}
            title={t('coachOperations.financialUnavailableTitle')}
            tone="warning"
          />
        </View>
      )}
      <Metric
        icon={status === 'sold_out' ? 'sparkles-outline' : 'calendar-outline'}
        label={t('coachOperations.availabilityMetric')}
        onPress={() => {
          trackMobileEvent('coach_availability_health_clicked', { status });
          actions.openAvailability();
        }}
        tone={status === 'low' || status === 'not_open' ? 'gold' : 'green'}
        value={`${compactAvailabilityHours(availableHours14d)} ${t('coachOperations.hoursShort')}`}
      />
      <Metric
        icon="star-outline"
        label={t('coachOperations.rating')}
        onPress={actions.openReviews}
        tone="purple"
        value={
          averageRating === null
            ? t('coachOperations.noRating')
            : `${scoreOutOfFive(averageRating)} (${formatNumber(ratingCount, locale)})`
        }
      />
    </TileSection>
  );
}

const useStyles = createStyles(() => ({ whole: { width: '100%' } }));
