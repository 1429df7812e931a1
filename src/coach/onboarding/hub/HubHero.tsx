import { View } from 'react-native';

import { keyFor } from '@/i18n/codeTexts';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { DetailPill } from '@/ui/content/DetailPill';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

import type { LaunchBootstrap } from '../../launchBootstrap';
import { Progress } from '../parts/Progress';
import type { HubActions } from './hubActions';
import { journeyPercent, nextStep } from './launchJourney';

export function HubHero({
  bootstrap,
  actions,
}: {
  bootstrap: LaunchBootstrap;
  actions: HubActions;
}) {
  const { t } = useI18n();
  const styles = useStyles();
  const step = nextStep(bootstrap);
  return (
    <HeroPanel>
      <View style={styles.texts}>
        <DetailPill icon="snow-outline" label={t('coachLaunch.eyebrow')} tone="onDark" />
        <AppText role="heading" style={styles.text} variant="h1">
          {t(keyFor('coachLaunch.gateTitle.', bootstrap.gate))}
        </AppText>
        <AppText style={styles.text} variant="small">
          {t(keyFor('coachLaunch.gate.', bootstrap.gate))}
        </AppText>
      </View>
      <Progress label={t('coachLaunch.journeyProgress')} light value={journeyPercent(bootstrap)} />
      {step ? (
        <AppButton
          label={t(step.label)}
          onPress={() => actions[step.page]()}
          style={({ pressed }) => [styles.button, pressed && styles.pressed]}
          variant="secondary"
        />
      ) : null}
    </HeroPanel>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  texts: { alignItems: 'flex-start', gap: spacing.space2 },
  text: { color: colors.textOnPrimary },
  button: { borderWidth: 0, backgroundColor: surfaceColors.card },
  pressed: { opacity: 0.85 },
}));
