import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import { OFFLINE, type WalletView } from './useWallet';
import type { WalletTab } from './walletLines';

/** The button for the next page of the tab, and the latest error. */
export function WalletFooter({ tab, view }: { tab: WalletTab; view: WalletView }) {
  const { t } = useI18n();
  const styles = useStyles();
  const { error, refresh } = view;
  return (
    <View style={styles.footer}>
      {tab !== 'accounts' && view[tab].nextCursor ? (
        <AppButton
          label={t('coachWallet.loadMore')}
          loading={view[tab].run === 'loadingMore'}
          onPress={() => void view.wallet[tab].loadMore()}
          variant="secondary"
        />
      ) : null}
      {error ? (
        <Notice
          action={{ label: t('common.retry'), onPress: refresh }}
          text={t(error === OFFLINE ? 'coachWallet.offlineError' : 'coachWallet.partialError')}
          tone="danger"
        />
      ) : null}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  footer: { gap: spacing.space3, marginTop: spacing.space3 },
}));
