/*
 * Groups rows in one card, with an optional heading and notice above it and an optional footnote
 * below.
 */
import { Children, Fragment, type ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { createStyles } from '@/ui/createStyles';

interface AccountSectionProps {
  title?: string | undefined;
  /** Shown between the heading and the card. */
  notice?: ReactNode;
  footnote?: string | undefined;
  /** The rows, which are separated by lines. */
  children: ReactNode;
}

/**
 * `Children.toArray` leaves out null, undefined and booleans, so a row that is switched off by a
 * condition leaves no stray line. Three remaining rows get two lines, since the first has none
 * above it. Rows wrapped in one fragment count as a single row and get no lines between them.
 */
export function AccountSection({ title, notice, footnote, children }: AccountSectionProps) {
  const styles = useStyles();
  return (
    <View style={styles.section}>
      {title ? <SectionTitle title={title} variant="h3" /> : null}
      {notice}
      <Card style={styles.card}>
        {Children.toArray(children).map((row, place) => (
          <Fragment key={place}>
            {place > 0 ? <View style={styles.divider} /> : null}
            {row}
          </Fragment>
        ))}
      </Card>
      {footnote ? (
        <AppText color="textSecondary" variant="caption">
          {footnote}
        </AppText>
      ) : null}
    </View>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  section: { gap: spacing.space2 },
  card: { paddingVertical: spacing.space3 },
  divider: { height: 1, backgroundColor: colors.border },
}));
