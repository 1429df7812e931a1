import { StyleSheet } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/AppButton';
import { AppScreen } from '@/ui/AppScreen';
import { ErrorState } from '@/ui/ErrorState';

interface StartupErrorProps {
  title: string;
  description: string;
  onRetry: () => void;
  /** The way out for an account that trying again does not help. */
  onSignOut?: (() => void) | undefined;
}

export function StartupError({ title, description, onRetry, onSignOut }: StartupErrorProps) {
  const { t } = useI18n();
  return (
    <AppScreen style={styles.page}>
      <ErrorState description={description} onRetry={onRetry} title={title} />
      {onSignOut ? (
        <AppButton
          label={t('common.logout')}
          onPress={onSignOut}
          style={styles.signOut}
          variant="secondary"
        />
      ) : null}
    </AppScreen>
  );
}

const styles = StyleSheet.create({
  page: { justifyContent: 'center' },
  signOut: { alignSelf: 'center' },
});
