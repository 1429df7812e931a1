import type { ReactNode } from 'react';

import { ChoiceTile } from '@/ui/controls/ChoiceTile';
import { createStyles } from '@/ui/createStyles';

interface InlineChoiceProps {
  /** The label for screen readers. */
  label: string;
  active: boolean;
  onPress: () => void;
  children: ReactNode;
}

/** A radio button that fills half a row of an inline `ChoiceGroup`. */
export function InlineChoice({ label, active, onPress, children }: InlineChoiceProps) {
  const styles = useStyles();
  return (
    <ChoiceTile
      aria-label={label}
      checked={active}
      onPress={onPress}
      role="radio"
      style={styles.half}
    >
      {children}
    </ChoiceTile>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  half: {
    flexGrow: 1,
    flexBasis: '45%',
    maxWidth: '49%',
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
    paddingHorizontal: spacing.space2,
  },
}));
