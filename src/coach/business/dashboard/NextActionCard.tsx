import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { AppText } from '@/ui/content/AppText';
import { HeroPanel } from '@/ui/content/HeroPanel';
import { HeroText } from '@/ui/content/HeroText';
import { IconDisc } from '@/ui/content/IconDisc';
import { HeroButton } from '@/ui/controls/HeroButton';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

import type { DashboardPartProps } from './dashboardActions';
import { nextStep } from './nextAction';

/** The most important next action, or a plain card when there is none. */
export function NextActionCard(props: DashboardPartProps) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const { type } = props.record.nextAction;
  const { icon, title, body, button } = nextStep(props, t, locale);
  const isQuiet = type === 'overview';
  const Line = isQuiet ? AppText : HeroText;
  const aside = isQuiet ? ({ color: 'textSecondary' } as const) : { quiet: true };

  const message = (
    <View style={styles.message}>
      <IconDisc icon={icon} size={44} />
      <View style={styles.texts}>
        <Line {...aside} variant="caption">
          {t('coachOperations.nextAction')}
        </Line>
        <Line role="heading" variant="h2">
          {title}
        </Line>
        <Line {...aside} variant="small">
          {body}
        </Line>
      </View>
    </View>
  );
  if (isQuiet) return <View style={styles.quiet}>{message}</View>;
  return (
    <HeroPanel>
      {message}
      {button ? (
        <HeroButton
          icon="arrow-forward"
          iconLast
          label={button.label}
          onPress={() => {
            trackMobileEvent('coach_next_action_clicked', { action_type: type });
            button.open();
          }}
        />
      ) : null}
    </HeroPanel>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  message: { flexDirection: 'row', gap: spacing.space3 },
  texts: { flex: 1, gap: 2 },
  quiet: {
    padding: spacing.space4,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
    backgroundColor: surfaceColors.card,
  },
}));
