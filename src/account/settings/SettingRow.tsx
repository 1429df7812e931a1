import type { ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import type { IconName } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { createStyles } from '@/ui/createStyles';
import type { Tone } from '@/ui/theme';

interface SettingRowProps extends ViewProps {
  icon: IconName;
  tone?: Tone | undefined;
  title: string;
  /** Shown after the title. */
  badge?: ReactNode;
  subtitle: string;
  /** The control, or a text or spinner in its place. */
  children: ReactNode;
}

/**
 * The control is on the line of the title, because beside the long subtitle it would leave too
 * little width.
 */
export function SettingRow(props: SettingRowProps) {
  const { icon, tone, title, badge, subtitle, children, style, ...view } = props;
  const styles = useStyles();
  return (
    <View {...view} style={[styles.row, style]}>
      <IconDisc icon={icon} tone={tone} />
      <View style={styles.texts}>
        <View style={styles.head}>
          <View style={styles.titleLine}>
            <AppText style={styles.title} variant="h3">
              {title}
            </AppText>
            {badge}
          </View>
          <View style={styles.control}>{children}</View>
        </View>
        <AppText color="textSecondary" variant="caption">
          {subtitle}
        </AppText>
      </View>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  row: { flexDirection: 'row', gap: spacing.space3 },
  texts: { flex: 1, gap: 2 },
  head: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  titleLine: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing.space2,
  },
  title: { flexShrink: 1 },
  control: { maxWidth: '48%' },
}));
