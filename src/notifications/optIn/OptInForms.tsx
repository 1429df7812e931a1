/*
 * Renders two cards that invite the user to turn something on: a full one with body text and
 * stacked buttons, and a compact one in a single row. Both take the same props and keep no state.
 * The caller supplies the texts, the progress flags and the two callbacks, and so decides what
 * acting or declining means. Only the label for declining is translated here.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { IconDisc } from '@/ui/content/IconDisc';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { AppButton } from '@/ui/controls/AppButton';
import { IconButton } from '@/ui/controls/IconButton';
import { TextButton } from '@/ui/controls/TextButton';
import { createStyles } from '@/ui/createStyles';
import { Spinner } from '@/ui/states/Spinner';
import { useTheme } from '@/ui/theme';

interface OptInFormProps {
  title: string;
  body: string;
  actionLabel: string;
  /**
   * While this is true the action cannot be started: the full card disables its button, and the
   * compact one shows a spinner in its place.
   */
  loading: boolean;
  /**
   * Guards against a second tap during a save. Dismissing stays possible in both cards meanwhile.
   */
  saving: boolean;
  onAction: () => void;
  onDismiss: () => void;
}

export function FullOptIn({ title, body, actionLabel, loading, saving, ...on }: OptInFormProps) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <Card aria-label={title} role="summary" style={styles.full}>
      <SectionTitle
        icon="notifications-outline"
        title={title}
        trailing={loading ? <Spinner /> : null}
        variant="h3"
      />
      <AppText color="textSecondary" variant="small">
        {body}
      </AppText>
      <View>
        <AppButton disabled={loading} label={actionLabel} loading={saving} onPress={on.onAction} />
        <TextButton label={t('notificationOptIn.notNow')} onPress={on.onDismiss} quiet />
      </View>
    </Card>
  );
}

/**
 * `body` is not picked out here, so it stays in `on` and is not shown, although callers must still
 * pass it.
 */
export function CompactOptIn({ title, actionLabel, loading, saving, ...on }: OptInFormProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <Card aria-label={title} role="summary" style={styles.compact}>
      <IconDisc icon="notifications-outline" size={30} />
      <View style={styles.texts}>
        <AppText style={styles.title} variant="small">
          {title}
        </AppText>
        {loading ? (
          <Spinner />
        ) : (
          <TextButton disabled={saving} label={actionLabel} onPress={on.onAction} />
        )}
      </View>
      <IconButton
        color={colors.textSecondary}
        icon="close"
        label={t('notificationOptIn.notNow')}
        onPress={on.onDismiss}
        size={18}
      />
    </Card>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  full: { alignSelf: 'stretch', paddingBottom: spacing.space1 },
  compact: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 0,
    paddingVertical: spacing.space2,
    paddingLeft: spacing.space3,
    paddingRight: 0,
  },
  texts: {
    flex: 1,
    alignItems: 'flex-start',
    marginHorizontal: spacing.space2,
    // Matches the space around the label of the button below.
    paddingTop: spacing.space2,
  },
  title: { fontWeight: '600' },
}));
