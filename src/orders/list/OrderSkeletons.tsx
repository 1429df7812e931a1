import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { Card } from '@/ui/content/Card';
import { createStyles } from '@/ui/createStyles';
import { Skeleton } from '@/ui/states/Skeleton';

export function OrderSkeletons() {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <View accessible aria-label={t('common.loading')} role="progressbar" style={styles.cards}>
      {[1, 2, 3].map((place) => (
        <Card key={place}>
          <View style={styles.person}>
            <Skeleton height={44} radius={22} width={44} />
            <View style={styles.lines}>
              <Skeleton height={14} width="60%" />
              <Skeleton height={12} width="40%" />
            </View>
          </View>
          <Skeleton height={12} width="80%" />
          <Skeleton height={18} width="50%" />
        </Card>
      ))}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  cards: { gap: spacing.space3 },
  person: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  lines: { flex: 1, gap: spacing.space2 },
}));
