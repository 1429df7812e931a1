import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

interface ChoiceGroupProps {
  label: string;
  /** False where the choices speak for themselves; a screen reader still says the label. */
  titled?: boolean;
  /** Side by side, as far as there is room. */
  inline?: boolean;
  children: ReactNode;
}

/** Radios of which one holds. */
export function ChoiceGroup({ label, titled = true, inline = false, children }: ChoiceGroupProps) {
  const styles = useStyles();
  return (
    <View style={styles.choices}>
      {titled ? (
        <AppText aria-hidden style={styles.label} variant="small">
          {label}
        </AppText>
      ) : null}
      <View aria-label={label} role="radiogroup" style={[styles.choices, inline && styles.inline]}>
        {children}
      </View>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  label: { fontWeight: '600' },
  choices: { gap: spacing.space2 },
  inline: { flexDirection: 'row', flexWrap: 'wrap' },
}));
