/*
 * Turns a title, a subtitle and an optional figure into a pressable row with one combined label.
 */
import { AppText } from '@/ui/content/AppText';
import type { IconName } from '@/ui/content/Icon';
import { LinkRow } from '@/ui/controls/LinkRow';
import { phoneName } from '@/ui/controls/phoneName';
import { createStyles } from '@/ui/createStyles';
import type { Tone } from '@/ui/theme';

interface AccountRowProps {
  icon: IconName;
  tone?: Tone | undefined;
  title: string;
  subtitle: string;
  value?: string | undefined;
  onPress: () => void;
}

/** A row of an `AccountSection` that opens another page. */
export function AccountRow({ value, ...row }: AccountRowProps) {
  const styles = useStyles();
  // `filter(Boolean)` drops a missing or empty value, so "Wallet", "Balance" and no value give
  // "Wallet. Balance" without a trailing stop.
  const label = [row.title, row.subtitle, value].filter(Boolean).join('. ');
  const figure = value ? (
    <AppText color="primary" style={styles.value} variant="h3">
      {value}
    </AppText>
  ) : null;
  // `phoneName` is spread after `row`, so its props win where both set the same one.
  return <LinkRow {...row} {...phoneName(label, undefined)} trailing={figure} />;
}

const useStyles = createStyles(() => ({
  value: { maxWidth: 88, fontVariant: ['tabular-nums'] },
}));
