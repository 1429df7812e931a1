/*
 * Lays out pressable tiles, each with an icon above a label, in a wrapping grid. The grid holds no
 * state: what a tile does comes from its `onPress`.
 */
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import type { IconName } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { cardSurface } from '@/ui/theme';

interface ToolProps {
  icon: IconName;
  label: string;
  onPress: () => void;
}

function Tool({ icon, label, onPress }: ToolProps) {
  const styles = useStyles();
  // The outer view takes a third of the row and holds the gap as padding, while the tile inside
  // draws the card. `onPress` is called without arguments, so nothing from the press event reaches
  // it.
  return (
    <View style={styles.cell}>
      <AppPressable onPress={() => onPress()} style={styles.tile}>
        <IconDisc icon={icon} size={44} />
        <AppText style={styles.label} variant="small">
          {label}
        </AppText>
      </AppPressable>
    </View>
  );
}

/** Tiles that open the coach's tools, three in each row. */
export function ToolGrid({ tools }: { tools: readonly ToolProps[] }) {
  const styles = useStyles();
  // Labels serve as React keys, so they must be unique within one grid.
  return (
    <View style={styles.grid}>
      {tools.map((tool) => (
        <Tool key={tool.label} {...tool} />
      ))}
    </View>
  );
}

/**
 * The negative margin cancels the outer padding of the cells, so the tiles line up with the
 * content around the grid. Three cells of 33.33% stay just under the full width and fit in one
 * row.
 */
const useStyles = createStyles(({ spacing }) => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -spacing.space1 },
  cell: { width: '33.33%', padding: spacing.space1 },
  tile: {
    ...cardSurface,
    flexGrow: 1,
    minHeight: 106,
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: spacing.space2,
    paddingHorizontal: spacing.space1,
    paddingVertical: spacing.space3,
  },
  label: { textAlign: 'center', fontWeight: '600' },
}));
