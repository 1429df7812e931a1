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
  /** The second button shows only with both a label and an action. */
  secondaryActionLabel?: string | undefined;
  onSecondaryAction?: (() => void) | undefined;
  /** Off where no safe-area provider stands around the page. */
  insideSafeArea?: boolean | undefined;
}

const LARGEST_TEXT = 2;

/** A page in the place of the whole app, with a way on. */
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
        <AppText maxFontSizeMultiplier={LARGEST_TEXT} role="heading" style={styles.title}>
          {title}
        </AppText>
        <AppText maxFontSizeMultiplier={LARGEST_TEXT} style={styles.message}>
          {message}
        </AppText>
        {errorMessage ? (
          <AppText
            aria-live="assertive"
            maxFontSizeMultiplier={LARGEST_TEXT}
            role="alert"
            style={[styles.message, styles.error]}
          >
            {errorMessage}
          </AppText>
        ) : null}
        <NoticeButton
          busy={busy}
          label={actionLabel}
          maxFontSizeMultiplier={LARGEST_TEXT}
          onPress={onAction}
        />
        {secondaryActionLabel && onSecondaryAction ? (
          <NoticeButton
            disabled={busy}
            label={secondaryActionLabel}
            maxFontSizeMultiplier={LARGEST_TEXT}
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
