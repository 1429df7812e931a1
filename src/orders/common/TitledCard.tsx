import type { ReactNode } from 'react';

import { Card } from '@/ui/content/Card';
import type { IconName } from '@/ui/content/Icon';
import { SectionTitle } from '@/ui/content/SectionTitle';
import type { Tone } from '@/ui/theme';

interface TitledCardProps {
  icon: IconName;
  title: string;
  tone?: Tone | undefined;
  children: ReactNode;
}

export function TitledCard({ children, ...title }: TitledCardProps) {
  return (
    <Card>
      <SectionTitle {...title} variant="h3" />
      {children}
    </Card>
  );
}
