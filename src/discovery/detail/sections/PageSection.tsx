import type { ReactNode } from 'react';
import { View } from 'react-native';

import { createStyles } from '@/ui/createStyles';
import { cardSurface } from '@/ui/theme';

import { SectionTitle } from '../../kit/SectionTitle';

interface PageSectionProps {
  title: string;
  subtitle?: string;
  children: ReactNode;
}

/** One of the blocks that a coach's page is made of. */
export function PageSection({ title, subtitle, children }: PageSectionProps) {
  const styles = useStyles();
  return (
    <View style={styles.section}>
      <SectionTitle subtitle={subtitle} title={title} />
      {children}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  section: {
    ...cardSurface,
    gap: spacing.space4,
    padding: spacing.space4,
  },
}));
