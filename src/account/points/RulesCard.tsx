import type { PointsRules } from '@/accountApi/pointsApi';
import { formatNumber } from '@/domain/formatters';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';

import { RuleRow } from '../common/RuleRow';
import { useAccountCopy } from '../copy/accountCopy';

export function RulesCard({ rules }: { rules: PointsRules | undefined }) {
  const { locale } = useI18n();
  const c = useAccountCopy();
  const reward = (points: number) => `+${formatNumber(points, locale)} ${c.points}`;
  return (
    <Card>
      <SectionTitle title={c.earnTitle} />
      {rules ? (
        <>
          <RuleRow icon="snow-outline" title={c.orderReward}>
            <Detail text={reward(rules.orderCompletionReward)} />
          </RuleRow>
          <RuleRow icon="star-outline" title={c.reviewReward}>
            <Detail text={reward(rules.reviewReward)} />
          </RuleRow>
          <RuleRow icon="calendar-outline" last title={c.validity}>
            <Detail text={`${formatNumber(rules.ttlDays, locale)} ${c.days}`} />
          </RuleRow>
        </>
      ) : (
        <AppText color="textSecondary" variant="small">
          {c.rulesUnavailable}
        </AppText>
      )}
    </Card>
  );
}

function Detail({ text }: { text: string }) {
  return (
    <AppText color="primary" variant="h3">
      {text}
    </AppText>
  );
}
