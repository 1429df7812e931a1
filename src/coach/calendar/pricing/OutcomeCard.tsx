/*
 * Shows two labelled amounts above a line about the fee. The texts arrive already formatted, so
 * the caller decides on currency, locale and rounding.
 */
import { View } from 'react-native';

import { AppText, type AppTextColor } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { createStyles } from '@/ui/createStyles';
import { useTextRoom } from '@/ui/layout/useTextRoom';

/**
 * Both parts are strings, so only the element names tell which comes first.
 */
type Figure = readonly [label: string, amount: string];

interface OutcomeCardProps {
  first: Figure;
  income: Figure;
  feeLine: string;
}

/** Shows what the coach earns at a price, and the platform's fee. */
export function OutcomeCard({ first, income, feeLine }: OutcomeCardProps) {
  const styles = useStyles();
  const room = useTextRoom(100);
  // The accessible view makes a screen reader read the label and its amount as one item.
  const figure = ([label, amount]: Figure, color: AppTextColor) => (
    <View accessible style={room}>
      <AppText color="textSecondary" variant="caption">
        {label}
      </AppText>
      <AppText color={color} variant="h2">
        {amount}
      </AppText>
    </View>
  );
  return (
    <Card>
      <View style={styles.figures}>
        {figure(first, 'textPrimary')}
        {figure(income, 'success')}
      </View>
      <AppText color="textSecondary" variant="caption">
        {feeLine}
      </AppText>
    </Card>
  );
}

/**
 * Wrapping moves the second figure below the first when they do not fit side by side.
 */
const useStyles = createStyles(({ spacing }) => ({
  figures: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space3 },
}));
