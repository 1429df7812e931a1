/*
 * Lays out one file as a bordered row, with its picture and details at the start and its buttons
 * at the end.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

interface FileRowProps {
  picture: ReactNode;
  /**
   * Also names the group for screen readers, so the full title is available there when the visible
   * one is cut after two lines.
   */
  title: string;
  /** Shown below the title. */
  children: ReactNode;
  /** Icon buttons. On a narrow phone, several buttons wrap to their own line. */
  buttons: ReactNode;
}

/** A certificate, photo or video in a list. */
export function FileRow({ picture, title, children, buttons }: FileRowProps) {
  const styles = useStyles();
  return (
    <View aria-label={title} role="group" style={styles.row}>
      <View style={styles.file}>
        {picture}
        <View style={styles.details}>
          <AppText numberOfLines={2} style={styles.title} variant="small">
            {title}
          </AppText>
          {children}
        </View>
      </View>
      <View style={styles.buttons}>{buttons}</View>
    </View>
  );
}

/**
 * The picture and details start from a width of 172 and grow into the free space. If the buttons
 * do not fit beside that width they wrap, and `flex-end` keeps them at the end of their line.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    padding: spacing.space2,
    paddingRight: 0,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
  },
  file: {
    flexGrow: 1,
    flexBasis: 172,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
  },
  details: { flex: 1, gap: spacing.space1 },
  title: { fontWeight: '600' },
  buttons: { flexDirection: 'row' },
}));
