import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { FittedText } from '@/ui/content/FittedText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { StatusPill } from '@/ui/content/StatusPill';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { cardSurface, metricColors, surfaceColors, toneColors, useTheme } from '@/ui/theme';

/** A section of the dashboard with two tiles per row. */
export function TileSection({ title, children }: { title: string; children: ReactNode }) {
  const styles = useStyles();
  return (
    <View style={styles.section}>
      <SectionTitle title={title} />
      <View style={styles.grid}>{children}</View>
    </View>
  );
}

function TileHead({ icon, chipColor }: { icon: IconName; chipColor: string }) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={styles.head}>
      <View style={[styles.chip, { backgroundColor: chipColor }]}>
        <Icon color={colors.primaryDark} name={icon} size={18} />
      </View>
      <Icon color={colors.textSecondary} name="arrow-forward" size={16} />
    </View>
  );
}

interface MetricProps {
  label: string;
  value: string;
  icon: IconName;
  tone: keyof typeof metricColors;
  onPress: () => void;
}

export function Metric({ label, value, icon, tone, onPress }: MetricProps) {
  const styles = useStyles();
  const { card, border, chip } = metricColors[tone];
  return (
    <AppPressable
      onPress={() => onPress()}
      style={[styles.tile, styles.metric, { backgroundColor: card, borderColor: border }]}
    >
      <TileHead chipColor={chip} icon={icon} />
      <View style={styles.figure}>
        <AppText numberOfLines={2} style={styles.metricLabel} variant="caption">
          {label}
        </AppText>
        <FittedText fontSize={20}>{value}</FittedText>
      </View>
    </AppPressable>
  );
}

interface WorkspaceToolProps {
  icon: IconName;
  title: string;
  badge?: string | undefined;
  onPress: () => void;
}

export function WorkspaceTool({ icon, title, badge, onPress }: WorkspaceToolProps) {
  const styles = useStyles();
  return (
    <AppPressable onPress={() => onPress()} style={[styles.tile, styles.tool]}>
      <TileHead chipColor={surfaceColors.selected} icon={icon} />
      <AppText style={styles.toolTitle} variant="small">
        {title}
      </AppText>
      {badge ? <StatusPill label={badge} style={styles.badge} tone="success" /> : null}
    </AppPressable>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  section: { gap: spacing.space3 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space3 },
  tile: { flexGrow: 1, flexBasis: '45%', justifyContent: 'flex-start', padding: spacing.space3 },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginBottom: spacing.space2,
  },
  chip: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
  },
  metric: { borderWidth: 1, borderRadius: radius.lg },
  // Screen readers read the label first, although it is displayed below the value.
  figure: { flexDirection: 'column-reverse' },
  metricLabel: { color: toneColors.neutral.text },
  tool: cardSurface,
  toolTitle: { fontWeight: '600' },
  badge: { marginTop: spacing.space1 },
}));
