import { ScrollView, StyleSheet, View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppPressable } from '@/ui/controls/AppPressable';
import { AppModal } from '@/ui/overlays/AppModal';

import { NoticeButton } from '../NoticeButton';
import { noticeColors } from '../noticeColors';

interface RecommendedUpdateDialogProps {
  latestVersion: string;
  releaseNote?: string | undefined;
  openFailed: boolean;
  onOpenStore: () => void;
  /** Only set if the app can also be downloaded directly. */
  onDownload?: (() => void) | undefined;
  onDismiss: () => void;
}

const MAX_FONT_SCALE = 2;

export function RecommendedUpdateDialog({
  latestVersion,
  releaseNote,
  openFailed,
  onOpenStore,
  onDownload,
  onDismiss,
}: RecommendedUpdateDialogProps) {
  const { t } = useI18n();
  const title = t('minimumVersion.recommendedTitle');
  return (
    <AppModal animationType="fade" aria-label={title} onRequestClose={onDismiss} transparent>
      <View style={styles.backdrop}>
        <View style={styles.card}>
          <ScrollView bounces={false} contentContainerStyle={styles.content}>
            <AppText maxFontSizeMultiplier={MAX_FONT_SCALE} role="heading" style={styles.title}>
              {title}
            </AppText>
            <AppText maxFontSizeMultiplier={MAX_FONT_SCALE} style={styles.text}>
              {fill(t('minimumVersion.recommendedMessage'), { version: latestVersion })}
            </AppText>
            {releaseNote ? (
              <View style={styles.note}>
                <AppText maxFontSizeMultiplier={MAX_FONT_SCALE} style={styles.text}>
                  {releaseNote}
                </AppText>
              </View>
            ) : null}
            {openFailed ? (
              <AppText aria-live="assertive" role="alert" style={[styles.text, styles.error]}>
                {t('minimumVersion.storeFailed')}
              </AppText>
            ) : null}
            <NoticeButton label={t('minimumVersion.openStore')} onPress={onOpenStore} />
            {onDownload ? (
              <NoticeButton
                label={t('minimumVersion.downloadApk')}
                onPress={onDownload}
                secondary
              />
            ) : null}
            <AppPressable onPress={onDismiss} style={styles.later}>
              <AppText style={styles.laterLabel}>{t('minimumVersion.later')}</AppText>
            </AppPressable>
          </ScrollView>
        </View>
      </View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: noticeColors.scrim,
  },
  card: {
    flexShrink: 1,
    width: '100%',
    maxWidth: 420,
    borderRadius: 20,
    backgroundColor: noticeColors.card,
  },
  content: { gap: 16, padding: 24 },
  title: { color: noticeColors.title, fontSize: 24, fontWeight: '800', lineHeight: 32 },
  text: { color: noticeColors.message, fontSize: 16, lineHeight: 24 },
  note: { padding: 12, borderRadius: 12, backgroundColor: noticeColors.note },
  error: { color: noticeColors.error },
  later: { alignItems: 'center', justifyContent: 'center' },
  laterLabel: { color: noticeColors.message, fontWeight: '600' },
});
