/*
 * Shows the title and text that arrive as route parameters in a centred card, and loads nothing
 * itself.
 */
import { textOf } from '@/domain/fields';
import type { ScreenProps } from '@/navigation/routes';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { IconDisc } from '@/ui/content/IconDisc';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';

/** Shows a notification that is not about any other page. */
export function NotificationDetailScreen({
  route,
}: ScreenProps<'AccountTab', 'NotificationDetail'>) {
  const styles = useStyles();
  // The parameters can be absent altogether. Trimming comes before the fallback, so a title of
  // blanks only also becomes "Tarnova" and the heading is never empty.
  const title = textOf(route.params?.title).trim() || 'Tarnova';
  // The body has no fallback: if nothing is left after trimming, its text is not rendered and the
  // card ends with the title.
  const body = textOf(route.params?.body).trim();
  return (
    <AppScreen>
      <Card style={styles.card}>
        <IconDisc icon="notifications-outline" size={56} />
        <AppText role="heading" style={styles.text} variant="h3">
          {title}
        </AppText>
        {body ? (
          <AppText color="textSecondary" style={styles.text}>
            {body}
          </AppText>
        ) : null}
      </Card>
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  card: { alignItems: 'center', padding: spacing.space5 },
  text: { alignSelf: 'stretch', textAlign: 'center' },
}));
