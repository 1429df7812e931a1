import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { LinkRow } from '@/ui/controls/LinkRow';
import { createStyles } from '@/ui/createStyles';
import { toneColors } from '@/ui/theme';

/** Links to the reviews that await a reply. Renders nothing when there are none. */
export function ReplySuggestion({ count, onPress }: { count: number; onPress: () => void }) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  if (count <= 0) return null;
  return (
    <View style={styles.card}>
      <LinkRow
        icon="chatbubble-ellipses-outline"
        onPress={() => {
          trackMobileEvent('coach_review_action_clicked', { action_type: 'reply_pending' });
          onPress();
        }}
        title={textForCount(t, locale, 'coachInsights.replySuggestion', { count })}
        tone="warning"
      />
    </View>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  card: {
    paddingHorizontal: spacing.space3,
    borderWidth: 1,
    borderColor: toneColors.warning.border,
    borderRadius: radius.lg,
    backgroundColor: toneColors.warning.bg,
  },
}));
