/*
 * Frames its children as a page in an AppModal, under a header with a centred title, a close
 * button and an optional back button. The parent owns the visibility: the buttons only call
 * `onClose` or `onBack`, and the page stays until `visible` changes. The keyboard-avoiding view
 * wraps the header as well as the content.
 */
import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { TOUCH_TARGET } from '@/ui/controls/AppPressable';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { AppModal } from '@/ui/overlays/AppModal';
import { surfaceColors } from '@/ui/theme';

interface PageModalProps {
  visible: boolean;
  title: string;
  closeLabel: string;
  /**
   * Serves both the close button and the modal's own close request, so such a request closes the
   * page rather than going back, even if `onBack` is set.
   */
  onClose: () => void;
  /**
   * Without it there is no back button.
   */
  onBack?: (() => void) | undefined;
  children: ReactNode;
}

/** A full-screen page that slides in over a form. */
export function PageModal({
  visible,
  title,
  closeLabel,
  onClose,
  onBack,
  children,
}: PageModalProps) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <AppModal animationType="slide" aria-label={title} onRequestClose={onClose} visible={visible}>
      <KeyboardAvoidingView behavior="padding" style={styles.body}>
        <SafeAreaView style={styles.window}>
          <View style={styles.head}>
            <View style={styles.corner}>
              {onBack ? (
                <IconButton icon="chevron-back" label={t('common.back')} onPress={onBack} />
              ) : null}
            </View>
            <AppText numberOfLines={1} role="heading" style={styles.title} variant="h3">
              {title}
            </AppText>
            <IconButton icon="close" label={closeLabel} onPress={onClose} />
          </View>
          <View style={styles.body}>{children}</View>
        </SafeAreaView>
      </KeyboardAvoidingView>
    </AppModal>
  );
}

/**
 * The corner keeps its width when it is empty, so the title does not move when a back button
 * appears. `body` styles both the outer view and the content area.
 */
const useStyles = createStyles(({ colors, spacing }) => ({
  window: { flex: 1, backgroundColor: surfaceColors.card },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: spacing.space2,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
  },
  corner: { width: TOUCH_TARGET },
  title: { flex: 1, textAlign: 'center' },
  body: { flex: 1, backgroundColor: colors.pageBackground },
}));
