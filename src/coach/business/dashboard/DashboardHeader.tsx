import { useMemo } from 'react';

import { fullDate } from '@/domain/dateKeys';
import { deviceTimeZone } from '@/domain/formatters';
import { dotted } from '@/domain/plainText';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { StatusPill } from '@/ui/content/StatusPill';
import { createStyles } from '@/ui/createStyles';

import type { CoachOperationsBootstrap } from '../records/operationsRecord';

export function DashboardHeader({ record }: { record: CoachOperationsBootstrap }) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const foreignZone = useMemo(() => {
    const phoneTimeZone = deviceTimeZone();
    return phoneTimeZone && phoneTimeZone !== record.timezone && record.timezone;
  }, [record]);
  const name = record.coachName || t('coachOperations.coachFallback');
  return (
    <SectionTitle
      subtitle={dotted(fullDate(record.today, locale), foreignZone)}
      title={fill(t('coachOperations.greeting'), { name })}
      trailing={
        <StatusPill
          icon="shield-checkmark"
          label={t('coachOperations.bookableStatus')}
          style={styles.pill}
          tone="success"
        />
      }
      variant="h1"
    />
  );
}

const useStyles = createStyles(({ spacing }) => ({ pill: { marginTop: spacing.space1 } }));
