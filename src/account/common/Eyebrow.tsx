import { HeroText } from '@/ui/content/HeroText';
import { createStyles } from '@/ui/createStyles';

/** The small line above the title of a dark panel. */
export function Eyebrow({ text }: { text: string }) {
  const styles = useStyles();
  return (
    <HeroText quiet style={styles.eyebrow} variant="caption">
      {text}
    </HeroText>
  );
}

const useStyles = createStyles(() => ({
  eyebrow: { fontWeight: '700', letterSpacing: 1, textTransform: 'uppercase' },
}));
