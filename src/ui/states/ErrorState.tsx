import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';

import { AppText } from '../content/AppText';
import { AppButton } from '../controls/AppButton';
import { createStyles } from '../createStyles';

interface ErrorStateProps {
  title?: string | undefined;
  description?: string | undefined;
  onRetry?: (() => void) | undefined;
  retryLabel?: string | undefined;
}

export function ErrorState({ title, description, onRetry, retryLabel }: ErrorStateProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const shownTitle = title ?? t('state.errorTitle');
  const shownDescription = description ?? t('state.errorBody');
  return (
    <View style={styles.block}>
      <View
        accessible
        aria-label={`${shownTitle}. ${shownDescription}`}
        aria-live="assertive"
        role="alert"
        style={styles.message}
      >
        <AppText color="danger" style={styles.text} variant="h2">
          {shownTitle}
        </AppText>
        <AppText color="textSecondary" style={styles.text}>
          {shownDescription}
        </AppText>
      </View>
      {onRetry ? (
        <AppButton label={retryLabel ?? t('common.retry')} onPress={() => onRetry()} />
      ) : null}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  block: { alignItems: 'center', gap: spacing.space5, padding: spacing.space5 },
  message: { alignItems: 'center', gap: spacing.space2 },
  text: { textAlign: 'center' },
}));
