import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';
import { toneColors } from '@/ui/theme';

const SHOWN_MS = 6000;

export function DraftNotice({ onDismiss }: { onDismiss: () => void }) {
  const { t } = useI18n();
  const styles = useStyles();
  useEffect(() => {
    const timer = setTimeout(onDismiss, SHOWN_MS);
    return () => clearTimeout(timer);
  }, [onDismiss]);
  return (
    <View aria-live="polite" role="alert" style={styles.row}>
      <Notice
        icon="refresh-circle-outline"
        style={styles.notice}
        text={t('booking.draftRestoredTitle')}
      />
      <IconButton
        color={toneColors.info.text}
        icon="close"
        label={t('booking.dismiss')}
        onPress={onDismiss}
        size={18}
      />
    </View>
  );
}

const useStyles = createStyles(({ radius }) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.md,
    borderColor: toneColors.info.border,
    backgroundColor: toneColors.info.bg,
  },
  notice: { flex: 1, paddingRight: 0, borderWidth: 0 },
}));
