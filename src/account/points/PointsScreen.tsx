import { useEffect } from 'react';

import {
  fetchPointsLedger,
  fetchPointsRules,
  fetchPointsSummary,
  type PointsLedgerEntry,
  type PointsRules,
  type PointsSummary,
} from '@/accountApi/pointsApi';
import { formatNumber } from '@/domain/formatters';
import { useI18n } from '@/i18n/I18nProvider';
import { labelled } from '@/i18n/labelled';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { Notice } from '@/ui/states/Notice';

import { InlineNotice } from '../common/InlineNotice';
import { Metrics } from '../common/Metrics';
import { type OverviewHeaderProps, OverviewPage } from '../common/OverviewPage';
import { useAccountCopy } from '../copy/accountCopy';
import { BalanceHero } from './BalanceHero';
import { PointsRow } from './PointsRow';
import { RulesCard } from './RulesCard';

const CALLS = { summary: fetchPointsSummary, terms: fetchPointsRules, page: fetchPointsLedger };

const renderEntry = ({ item }: { item: PointsLedgerEntry }) => <PointsRow entry={item} />;

export function PointsScreen() {
  const c = useAccountCopy();
  useEffect(() => trackMobileEvent('points_viewed'), []);
  return (
    <OverviewPage
      calls={CALLS}
      empty={{ icon: 'diamond-outline', title: c.noLedger, description: c.noLedgerBody }}
      heroHeight={220}
      renderHeader={(overview) => <PointsHeader {...overview} />}
      renderItem={renderEntry}
      route="Points"
      subtitle={c.pointsSubtitle}
      title={c.pointsTitle}
    />
  );
}

function PointsHeader(overview: OverviewHeaderProps<PointsSummary, PointsRules>) {
  const { summary, terms: rules, failed, reload } = overview;
  const { locale } = useI18n();
  const c = useAccountCopy();
  return (
    <>
      <BalanceHero rules={rules} summary={summary} />
      <Metrics
        metrics={[
          [c.earned, summary.earned],
          [c.used, summary.used],
          [c.expired, summary.expired],
        ]}
      />
      {summary.pending === 0 ? null : (
        <Notice
          icon="sync-outline"
          text={labelled(locale, c.pending, `${formatNumber(summary.pending, locale)} ${c.points}`)}
        />
      )}
      {failed?.summary || failed?.terms || failed?.list ? (
        <InlineNotice
          icon="cloud-offline-outline"
          onRetry={reload}
          text={rules ? c.loadFailed : c.rulesUnavailable}
        />
      ) : null}
      <RulesCard rules={rules} />
      <Card>
        <SectionTitle icon="ticket-outline" title={c.useTitle} variant="h3" />
        <AppText color="textSecondary" variant="small">
          {c.useBody}
        </AppText>
      </Card>
      <AppText color="textSecondary" variant="caption">
        {c.notCash}
      </AppText>
      <SectionTitle subtitle={c.ledgerSubtitle} title={c.ledger} />
    </>
  );
}
