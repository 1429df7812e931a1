import { View } from 'react-native';

import { createStyles } from '../createStyles';
import { tintColors, veilColors } from '../theme';
import { AppText, type AppTextProps } from './AppText';
import { FittedText } from './FittedText';

/** Text on a dark panel; `quiet` makes it less prominent. */
export function HeroText({ quiet = false, style, ...text }: AppTextProps & { quiet?: boolean }) {
  const styles = useStyles();
  return <AppText {...text} style={[quiet ? styles.quiet : styles.bright, style]} />;
}

/** Figures side by side on a dark panel, each with its caption above. */
export function HeroFigures({ figures }: { figures: readonly { label: string; value: string }[] }) {
  const styles = useStyles();
  return (
    <View style={styles.figures}>
      {figures.map(({ label, value }, place) => (
        <View
          key={label}
          accessible
          aria-label={`${label} ${value}`}
          role="group"
          style={[styles.figure, place > 0 && styles.divided]}
        >
          <HeroText quiet variant="caption">
            {label}
          </HeroText>
          <FittedText fontSize={18} style={styles.bright}>
            {value}
          </FittedText>
        </View>
      ))}
    </View>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  bright: { color: colors.textOnPrimary },
  quiet: { color: tintColors.marked },
  figures: { flexDirection: 'row', gap: spacing.space3 },
  figure: { flex: 1, justifyContent: 'space-between' },
  divided: { paddingLeft: spacing.space3, borderLeftWidth: 1, borderColor: veilColors.onDark },
}));
