import { ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { AppText } from '@/ui/content/AppText';

import { NoticeButton } from './NoticeButton';
import { noticeColors } from './noticeColors';

export interface NoticePageProps {
  title: string;
  message: string;
  errorMessage?: string | undefined;
  actionLabel: string;
  onAction: () => void;
  busy?: boolean | undefined;
  /** The second button is shown only with both a label and an action. */
  secondaryActionLabel?: string | undefined;
  onSecondaryAction?: (() => void) | undefined;
  /** Set it to false outside of the safe-area provider. */
  insideSafeArea?: boolean | undefined;
}

const MAX_FONT_SCALE = 2;

/** A page that replaces the whole app, with a button to continue. */
export function NoticePage({
  title,
  message,
  errorMessage,
  actionLabel,
  onAction,
  busy = false,
  secondaryActionLabel,
  onSecondaryAction,
  insideSafeArea = true,
}: NoticePageProps) {
  const Page = insideSafeArea ? SafeAreaView : View;
  return (
    <Page accessibilityViewIsModal style={styles.page}>
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        <AppText maxFontSizeMultiplier={MAX_FONT_SCALE} role="heading" style={styles.title}>
          {title}
        </AppText>
        <AppText maxFontSizeMultiplier={MAX_FONT_SCALE} style={styles.message}>
          {message}
        </AppText>
        {errorMessage ? (
          <AppText
            aria-live="assertive"
            maxFontSizeMultiplier={MAX_FONT_SCALE}
            role="alert"
            style={[styles.message, styles.error]}
          >
            {errorMessage}
          </AppText>
        ) : null}
        <NoticeButton
          busy={busy}
          label={actionLabel}
          maxFontSizeMultiplier={MAX_FONT_SCALE}
          onPress={onAction}
        />
        {secondaryActionLabel && onSecondaryAction ? (
          <NoticeButton
            disabled={busy}
            label={secondaryActionLabel}
            maxFontSizeMultiplier={MAX_FONT_SCALE}
            onPress={onSecondaryAction}
            secondary
          />
        ) : null}
      </ScrollView>
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: noticeColors.page },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 24,
  },
  title: {
    color: noticeColors.title,
    fontSize: 24,
    fontWeight: '800',
    lineHeight: 32,
    textAlign: 'center',
  },
  message: {
    maxWidth: 520,
    color: noticeColors.message,
    fontSize: 16,
    lineHeight: 24,
    textAlign: 'center',
  },
  error: { color: noticeColors.error },
});
