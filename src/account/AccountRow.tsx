import type { IconName } from '@/ui/content/Icon';
import { LinkRow } from '@/ui/controls/LinkRow';
import { phoneName } from '@/ui/controls/phoneName';
import type { Tone } from '@/ui/theme';

interface AccountRowProps {
  icon: IconName;
  tone?: Tone | undefined;
  title: string;
  subtitle: string;
  value?: string | undefined;
  onPress: () => void;
}

/** A row of an `AccountSection` that leads to another page. */
export function AccountRow({ value, ...row }: AccountRowProps) {
  const label = [row.title, row.subtitle, value].filter(Boolean).join('. ');
  return <LinkRow {...row} {...phoneName(label)} trailing={value} />;
}
