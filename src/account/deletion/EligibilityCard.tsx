import type { AccountDeletionEligibility } from '@/accountApi/deletionApi';
import { formatNumber } from '@/domain/formatters';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { ValueRow } from '@/ui/content/ValueRow';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';
import { Spinner } from '@/ui/states/Spinner';
import { toneColors } from '@/ui/theme';

import type { DeletionError } from './AccountDeletion';
import { BlockerRow } from './BlockerRow';
import { useAccountDeletionCopy } from './copy/accountDeletionCopy';

interface EligibilityCardProps {
  checking: boolean;
  eligibility: AccountDeletionEligibility | undefined;
  error: DeletionError | undefined;
  onRefresh: () => void;
}

/** Shows whether the account can be deleted now, or what prevents it. */
export function EligibilityCard({ checking, eligibility, error, onRefresh }: EligibilityCardProps) {
  const c = useAccountDeletionCopy();
  const { locale } = useI18n();
  const styles = useStyles();
  if (checking) {
    return (
      <Card style={[styles.card, styles.checking]}>
        <Spinner label={c.checking} />
        <AppText aria-hidden color="textSecondary" variant="small">
          {c.checking}
        </AppText>
      </Card>
    );
  }
  if (!eligibility) {
    return error ? (
      <Notice action={{ label: c.refresh, onPress: onRefresh }} text={c[error]} tone="danger" />
    ) : null;
  }
  const { eligible, blockers, impact } = eligibility;
  return (
    <Card aria-live="polite" style={[styles.card, eligible && styles.eligible]}>
      {eligible ? (
        <SectionTitle
          icon="checkmark-circle"
          subtitle={c.readyBody}
          title={c.ready}
          tone="success"
          variant="h3"
        />
      ) : (
        <>
          <SectionTitle
            icon="alert-circle"
            subtitle={c.blockedBody}
            title={c.blocked}
            tone="warning"
            variant="h3"
          />
          {blockers.map((blocker, place) => (
            <BlockerRow key={place} {...blocker} />
          ))}
        </>
      )}
      {impact.points > 0 ? (
        <ValueRow
          color="danger"
          label={c.pointsImpact}
          value={`${formatNumber(impact.points, locale)} ${c.pointsUnit}`}
        />
      ) : null}
    </Card>
  );
}

const useStyles = createStyles(({ colors }) => ({
  card: { borderWidth: 1, borderColor: colors.border },
  eligible: { borderColor: toneColors.success.border },
  checking: { minHeight: 82, flexDirection: 'row', alignItems: 'center' },
}));
