import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { IconDisc } from '@/ui/content/IconDisc';
import { createStyles } from '@/ui/createStyles';
import { toneColors } from '@/ui/theme';

const STEPS = [
  { icon: 'flash-outline', name: 'background' },
  { icon: 'rocket-outline', name: 'autoLaunch' },
  { icon: 'notifications-outline', name: 'notification' },
] as const;

/** The three settings to check, connected by a line. */
export function GuideSteps() {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <View>
      {STEPS.map(({ icon, name }, place) => (
        <View key={name} style={styles.step}>
          <View style={styles.rail}>
            <IconDisc icon={icon} />
            {place < STEPS.length - 1 ? <View style={styles.line} /> : null}
          </View>
          <View style={styles.texts}>
            <AppText variant="h3">
              {`${place + 1}. ${t(`navigation.settings.oppoPushGuide.${name}Title`)}`}
            </AppText>
            <AppText color="textSecondary" variant="small">
              {t(`navigation.settings.oppoPushGuide.${name}Body`)}
            </AppText>
          </View>
        </View>
      ))}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  step: { flexDirection: 'row', gap: spacing.space3 },
  rail: { alignItems: 'center' },
  line: { flex: 1, width: 2, backgroundColor: toneColors.info.border },
  texts: { flex: 1, paddingTop: 6, paddingBottom: spacing.space2 },
}));
