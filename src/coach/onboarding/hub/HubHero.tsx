/*
 * Shows where the coach stands on the way to launch, as texts for the current gate and a progress
 * bar, and offers the next step as a button. The progress and the step are computed by
 * launchJourney from the same bootstrap, so they describe the same moment.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { textForCode } from '@/i18n/textForCode';
import { DetailPill } from '@/ui/content/DetailPill';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { HeroText } from '@/ui/content/HeroText';
import { HeroButton } from '@/ui/controls/HeroButton';
import { createStyles } from '@/ui/createStyles';

import type { LaunchBootstrap } from '../../launchBootstrapApi';
import { Progress } from '../common/Progress';
import type { HubActions } from './hubActions';
import { journeyPercent, nextLaunchStep } from './launchJourney';

export function HubHero({
  bootstrap,
  actions,
}: {
  bootstrap: LaunchBootstrap;
  /**
   * The next step's `page` is the name of one of these actions: a step with the page "openPricing"
   * makes the button call `actions.openPricing`.
   */
  actions: HubActions;
}) {
  const { t } = useI18n();
  const styles = useStyles();
  // There may be no next step, as for a banned coach, and then the button is left out.
  const step = nextLaunchStep(bootstrap);
  const body = textForCode(t, 'coachLaunch.gate.', bootstrap.gate, '');
  return (
    <HeroPanel>
      <View style={styles.texts}>
        <DetailPill icon="snow-outline" label={t('coachLaunch.eyebrow')} tone="onDark" />
        <HeroText role="heading" variant="h1">
          {textForCode(t, 'coachLaunch.gateTitle.', bootstrap.gate, t('tabs.workspace'))}
        </HeroText>
        {body ? (
          <HeroText quiet variant="small">
            {body}
          </HeroText>
        ) : null}
      </View>
      <Progress label={t('coachLaunch.journeyProgress')} light value={journeyPercent(bootstrap)} />
      {step ? (
        <HeroButton
          icon="arrow-forward"
          iconLast
          label={t(step.label)}
          onPress={actions[step.page]}
        />
      ) : null}
    </HeroPanel>
  );
}

/**
 * Without `flex-start` the pill would stretch across the whole panel.
 */
const useStyles = createStyles(({ spacing }) => ({
  texts: { alignItems: 'flex-start', gap: spacing.space2 },
}));
