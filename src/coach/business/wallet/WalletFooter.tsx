import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import type { WalletView } from './useWallet';
import type { WalletTab } from './walletLines';

const FAILURE_TEXTS = {
  offline: 'coachWallet.offlineError',
  partial: 'coachWallet.partialError',
  recovery: 'coachWallet.recoveryBody',
} as const;

/** The way to the tab's next page, and what went wrong last. */
export function WalletFooter({ tab, view }: { tab: WalletTab; view: WalletView }) {
  const { t } = useI18n();
  const styles = useStyles();
  const { failure } = view;
  return (
    <View style={styles.footer}>
      {tab !== 'accounts' && view[tab].nextCursor ? (
        <AppButton
          label={t('coachWallet.loadMore')}
          loading={view[tab].run === 'loadingMore'}
          onPress={() => void view.wallet.loadMore(tab)}
          variant="secondary"
        />
      ) : null}
      {failure ? (
        <Notice
          action={{
            label: t('common.retry'),
            onPress: failure.kind === 'recovery' ? view.recover : view.refresh,
          }}
          text={t(FAILURE_TEXTS[failure.kind])}
          tone="danger"
        />
      ) : null}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  footer: { gap: spacing.space3, marginTop: spacing.space3 },
}));
