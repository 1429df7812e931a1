/*
 * Draws five placeholder rows with the styles and avatar size of `ThreadRow`, so a change of the
 * real row's layout carries over to them.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { createStyles } from '@/ui/createStyles';
import { Skeleton } from '@/ui/states/Skeleton';

import { ROW_AVATAR_SIZE, useRowStyles } from './ThreadRow';

export function InboxSkeleton() {
  const { t } = useI18n();
  const styles = useStyles();
  const row = useRowStyles();
  // `accessible` joins the bars into one element, which screen readers announce once as loading.
  return (
    <View accessible aria-label={t('common.loading')} role="progressbar" style={styles.rows}>
      {Array.from({ length: 5 }, (_, index) => (
        <View key={index} style={row.row}>
          <Skeleton height={ROW_AVATAR_SIZE} radius={ROW_AVATAR_SIZE / 2} width={ROW_AVATAR_SIZE} />
          <View style={[row.texts, styles.bars]}>
            <View style={[row.line, styles.apart]}>
              <Skeleton width="48%" />
              <Skeleton height={12} width={40} />
            </View>
            <Skeleton height={14} width="78%" />
            <Skeleton height={12} width="42%" />
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * The gap of 10 comes after `row.texts` in the style array and replaces its gap of 2, as the bars
 * are thinner than lines of text.
 */
const useStyles = createStyles(({ spacing }) => ({
  rows: { gap: spacing.space2 },
  bars: { gap: 10 },
  apart: { justifyContent: 'space-between' },
}));
