import { View } from 'react-native';

import { AppText } from '../content/AppText';
import { AppButton } from '../controls/AppButton';
import { createStyles } from '../createStyles';

interface EmptyStateProps {
  title: string;
  description?: string | undefined;
  /** The button shows only with both a label and an action. */
  actionLabel?: string | undefined;
  onAction?: (() => void) | undefined;
}

export function EmptyState({ title, description, actionLabel, onAction }: EmptyStateProps) {
  const styles = useStyles();
  return (
    <View style={styles.block}>
      <AppText style={styles.text} variant="h2">
        {title}
      </AppText>
      {description ? (
        <AppText color="textSecondary" style={styles.text}>
          {description}
        </AppText>
      ) : null}
      {actionLabel && onAction ? (
        <AppButton label={actionLabel} onPress={onAction} style={styles.action} />
      ) : null}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  block: { alignItems: 'center', gap: spacing.space2, padding: spacing.space5 },
  text: { textAlign: 'center' },
  action: { marginTop: spacing.space3 },
}));
