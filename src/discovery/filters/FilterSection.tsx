/*
 * Provides the bordered box around a group of filters, with an optional heading, and the prop
 * types through which the groups receive the draft and report edits. Groups never change the draft
 * themselves; they pass their changes up through `onEdit`.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

import type { FiltersDraft } from './filtersDraft';

/** The props that all groups of filters share. */
export interface FilterFieldsProps {
  draft: FiltersDraft;
  /**
   * Takes only the fields that change. A key that is present with the value undefined is a change
   * too: it is how a sport is cleared.
   */
  onEdit: (changes: Partial<FiltersDraft>) => void;
}

/**
 * The props of memoized filters. Each filter is a prop of its own, so that typing a keyword does not
 * re-render them.
 */
export interface OtherFiltersProps
  extends Omit<FiltersDraft, 'q' | 'resortIds'>, Pick<FilterFieldsProps, 'onEdit'> {}

interface FilterSectionProps {
  /**
   * Without a title the whole header is left out, including the description and status.
   */
  title?: string | undefined;
  /**
   * Shown below the title line.
   */
  description?: string | undefined;
  /** A short summary of the current selection. */
  status?: string | undefined;
  children: ReactNode;
}

export function FilterSection({ title, description, status, children }: FilterSectionProps) {
  const styles = useStyles();
  return (
    <View style={styles.section}>
      {title ? (
        <View>
          <View style={styles.line}>
            <AppText role="heading" style={styles.title} variant="h2">
              {title}
            </AppText>
            {status ? (
              <View style={styles.status}>
                <AppText color="primary" numberOfLines={1} variant="caption">
                  {status}
                </AppText>
              </View>
            ) : null}
          </View>
          <AppText color="textSecondary" variant="caption">
            {description}
          </AppText>
        </View>
      ) : null}
      {children}
    </View>
  );
}

/**
 * The title grows to push the status to the right edge, and the status shrinks to a single
 * truncated line when space is short.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  section: {
    gap: spacing.space4,
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space4,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  title: { flexGrow: 1 },
  status: {
    flexShrink: 1,
    paddingHorizontal: spacing.space2,
    paddingVertical: 2,
    borderRadius: radius.full,
    backgroundColor: surfaceColors.selected,
  },
}));
