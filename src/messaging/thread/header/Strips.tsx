/*
 * Provides two narrow strips for the thread screen, one for a lost connection and one with a
 * safety warning. They share one base style and differ in their background and content.
 */
import { memo } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { useKeyboardShown } from '@/ui/layout/useKeyboardShown';
import { Spinner } from '@/ui/states/Spinner';
import { toneColors } from '@/ui/theme';

import type { ThreadRole } from '../../messageTypes';

const { info, warning } = toneColors;

/**
 * The polite live region lets a screen reader announce the strip without interrupting what it is
 * reading.
 */
export function ReconnectingStrip() {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <View aria-live="polite" style={[styles.strip, styles.reconnecting]}>
      <Spinner />
      <AppText color="primary" variant="caption">
        {t('messages.reconnecting')}
      </AppText>
    </View>
  );
}

/**
 * Warns against deals outside the platform. It is always visible, so it is smaller than a notice,
 * and while the keyboard is open it has only one line.
 */
export const SafetyStrip = memo(function SafetyStrip({ viewerRole }: { viewerRole: ThreadRole }) {
  const { t } = useI18n();
  const styles = useStyles();
  const text = t(`messages.transactionSafety.${viewerRole}`);
  // With the keyboard closed this is false, and spreading false adds no props. With it open, a
  // system text scale of 2 is drawn at 1.3. The label on the view still holds the full text when
  // the line is cut.
  const oneLine = useKeyboardShown() && { numberOfLines: 1, maxFontSizeMultiplier: 1.3 };
  return (
    <View accessible aria-label={text} role="summary" style={[styles.strip, styles.safety]}>
      <Icon color={warning.text} name="shield-checkmark-outline" size={16} />
      <AppText {...oneLine} style={styles.safetyText} variant="caption">
        {text}
      </AppText>
    </View>
  );
});

/**
 * At normal text size, one line of the safety text makes a strip of 16 + 2 × 6 = 28 points.
 */
const useStyles = createStyles(({ spacing }) => ({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.space2,
    paddingHorizontal: spacing.space4,
    paddingVertical: 6,
  },
  reconnecting: { backgroundColor: info.bg },
  safety: { backgroundColor: warning.bg },
  safetyText: { flex: 1, color: warning.text, lineHeight: 16 },
}));
