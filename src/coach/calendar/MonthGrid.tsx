import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

interface MonthGridProps {
  weekdays: string[];
  /** Cells for whole weeks; null leaves a cell empty. */
  days: ReactNode[];
}

/** A calendar grid with seven days in each row, below the names of the weekdays. */
export function MonthGrid({ weekdays, days }: MonthGridProps) {
  const styles = useStyles();
  return (
    <View style={styles.grid}>
      {weekdays.map((name, column) => (
        <AppText
          key={`name ${column}`}
          color="textSecondary"
          maxFontSizeMultiplier={1.2}
          style={styles.weekday}
          variant="caption"
        >
          {name}
        </AppText>
      ))}
      {days.map((day, cell) => (
        <View key={cell} style={styles.cell}>
          {day}
        </View>
      ))}
    </View>
  );
}

const COLUMN = '14.28%';

const useStyles = createStyles(({ spacing }) => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  weekday: { width: COLUMN, marginBottom: spacing.space1, textAlign: 'center' },
  cell: { width: COLUMN, padding: 1 },
}));
