import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

interface ChoiceGroupProps {
  label: string;
  /** False hides the label when the options are self-explanatory; screen readers still read it. */
  titled?: boolean;
  /** Places the options side by side if there is room. */
  inline?: boolean;
  children: ReactNode;
}

/** A group of radio buttons. */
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
