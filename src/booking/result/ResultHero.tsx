import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { StatusPill } from '@/ui/content/StatusPill';
import { createStyles } from '@/ui/createStyles';
import { Spinner } from '@/ui/states/Spinner';
import { surfaceColors, toneColors } from '@/ui/theme';

import type { PaymentPhase } from './PaymentPoller';

const TONES = {
  pending: 'info',
  paid: 'success',
  failed: 'danger',
  cancelled: 'danger',
  unknown: 'warning',
} as const;

interface ResultHeroProps {
  phase: PaymentPhase;
  badge?: string;
  title: string;
  body: string;
  children?: ReactNode;
}

/** The status of a payment as an icon, a title and a text. */
export function ResultHero({ phase, badge, title, body, children }: ResultHeroProps) {
  const styles = useStyles();
  const tone = TONES[phase];
  const { bg, border, text } = toneColors[tone];
  return (
    <View style={[styles.hero, { backgroundColor: bg, borderColor: border }]}>
      <View aria-live="polite" style={styles.message}>
        {phase === 'pending' ? (
          <Spinner color={text} size="large" style={styles.sign} />
        ) : (
          <Icon
            color={text}
            name={phase === 'paid' ? 'checkmark-circle' : 'alert-circle'}
            size={56}
          />
        )}
        {badge ? <StatusPill label={badge} style={styles.badge} tone={tone} /> : null}
        <AppText role="heading" style={styles.centred} variant="h2">
          {title}
        </AppText>
        <AppText style={[styles.centred, styles.body]} variant="small">
          {body}
        </AppText>
      </View>
      {children}
    </View>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  hero: { gap: spacing.space3, padding: spacing.space4, borderWidth: 1, borderRadius: radius.lg },
  message: { alignItems: 'center', gap: spacing.space2 },
  sign: { height: 56, justifyContent: 'center' },
  badge: { alignSelf: 'center', backgroundColor: surfaceColors.card },
  centred: { textAlign: 'center' },
  body: { color: toneColors.neutral.text },
}));
