import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import type { IconName } from '@/ui/content/Icon';
import { SectionTitle } from '@/ui/content/SectionTitle';
import type { Tone } from '@/ui/theme';

interface InfoCardProps {
  icon: IconName;
  tone?: Tone;
  title: string;
  body?: string;
  bullets?: readonly string[];
}

export function InfoCard({ body, bullets = [], ...head }: InfoCardProps) {
  const text = body ?? bullets.map((line) => `• ${line}`).join('\n');
  return (
    <Card>
      <SectionTitle {...head} variant="h3" />
      {text ? (
        <AppText color="textSecondary" variant="small">
          {text}
        </AppText>
      ) : null}
    </Card>
  );
}
