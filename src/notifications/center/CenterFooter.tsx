import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';
import { Spinner } from '@/ui/states/Spinner';

/**
 * Shown below the last notification while the next page is loading, or after it has failed to load.
 */
export function CenterFooter({ failed, onRetry }: { failed: boolean; onRetry: () => void }) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <View style={styles.footer}>
      {failed ? (
        <Notice
          action={{ label: t('common.retry'), onPress: onRetry }}
          text={t('navigation.notifications.loadMoreError')}
          tone="danger"
        />
      ) : (
        <Spinner />
      )}
    </View>
  );
}

const useStyles = createStyles(() => ({
  // Scrolling to the notice loads the page again. If the spinner were smaller than the notice, the
  // retry button could never be reached.
  footer: { minHeight: 132 },
}));
