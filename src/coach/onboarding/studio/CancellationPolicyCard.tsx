import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { Card } from '@/ui/content/Card';
import { IconDisc } from '@/ui/content/IconDisc';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { StatusPill } from '@/ui/content/StatusPill';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import { CANCELLATION_POLICIES, type CancellationPolicy } from '../../launchLimits';
import { ChoiceRow } from '../common/ChoiceRow';

const ICONS = {
  flexible: 'leaf-outline',
  standard: 'shield-checkmark-outline',
  strict: 'lock-closed-outline',
} as const;

interface CancellationPolicyCardProps {
  value: string;
  days: Record<CancellationPolicy, number>;
  onChange: (policy: CancellationPolicy) => void;
}

export function CancellationPolicyCard({ value, days, onChange }: CancellationPolicyCardProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const title = t('coachLaunch.profileSectionPolicy');
  return (
    <Card>
      <SectionTitle icon="calendar-outline" title={title} variant="h3" />
      <View aria-label={title} role="radiogroup" style={styles.policies}>
        {CANCELLATION_POLICIES.map((policy) => (
          <ChoiceRow
            key={policy}
            badge={
              policy === 'standard' && (
                <StatusPill label={t('coachLaunch.recommended')} tone="success" />
              )
            }
            leading={<IconDisc icon={ICONS[policy]} />}
            onPress={() => onChange(policy)}
            role="radio"
            selected={policy === value}
            subtitle={fill(t('coachLaunch.policyDeadline'), { days: days[policy] })}
            title={t(`coachLaunch.policyName.${policy}`)}
          />
        ))}
      </View>
      <Notice icon="receipt-outline" text={t('coachLaunch.policyRuleExplanation')} tone="neutral" />
    </Card>
  );
}

const useStyles = createStyles(({ spacing }) => ({ policies: { gap: spacing.space2 } }));
