import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';

import { AppText } from '../content/AppText';
import { Icon } from '../content/Icon';
import { AppPressable } from '../controls/AppPressable';
import { createStyles } from '../createStyles';
import { requestAgain } from '../states/requestAgain';
import { Spinner } from '../states/Spinner';
import { useTheme } from '../theme';

// Only browsers show this button, so its label is not in the app's catalogs.
const LABELS: Record<Locale, string> = { en: 'Refresh', 'zh-CN': '刷新', 'zh-TW': '重新整理' };

interface RefreshButtonProps {
  refreshing: boolean;
  onRefresh: () => void;
}

/** Replaces pull-to-refresh in a browser. */
export function RefreshButton({ refreshing, onRefresh }: RefreshButtonProps) {
  const { locale } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      aria-busy={refreshing}
      onPress={refreshing ? undefined : () => requestAgain(onRefresh)}
      style={styles.button}
    >
      <View aria-hidden style={styles.mark}>
        {refreshing ? (
          <Spinner />
        ) : (
          <Icon color={colors.textSecondary} name="refresh-outline" size={16} />
        )}
      </View>
      <AppText color="textSecondary" variant="small">
        {LABELS[locale]}
      </AppText>
    </AppPressable>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space4,
  },
  mark: { width: 20, height: 20, alignItems: 'center', justifyContent: 'center' },
}));
