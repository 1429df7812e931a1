import type { ReactNode } from 'react';

import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { createStyles } from '@/ui/createStyles';

interface PageSectionProps {
  title: string;
  subtitle?: string;
  children: ReactNode;
}

/** A titled card on a coach's page. */
export function PageSection({ title, subtitle, children }: PageSectionProps) {
  const styles = useStyles();
  return (
    <Card style={styles.section}>
      <SectionTitle subtitle={subtitle} title={title} />
      {children}
    </Card>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  section: { gap: spacing.space4 },
}));
