/*
 * Shows a card with three numbered steps, whose texts come from the translations.
 */
import { StyleSheet, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { createStyles } from '@/ui/createStyles';

import { TextDisc } from '../common/TextDisc';

/**
 * The order sets the numbers, and the names are part of the translation keys: "apply" at index 0
 * shows "1" and the text of `coachLaunch.gettingStartedStep.apply`. A new step needs a translation
 * under its name.
 */
const STEPS = ['apply', 'review', 'launch'] as const;

export function GettingStartedCard() {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <Card style={styles.card}>
      <SectionTitle title={t('coachLaunch.gettingStartedTitle')} variant="h3" />
      <View>
        {STEPS.map((step, index) => (
          <View key={step} style={[styles.step, index > 0 && styles.later]}>
            <TextDisc text={`${index + 1}`} />
            <AppText style={styles.label} variant="small">
              {t(`coachLaunch.gettingStartedStep.${step}`)}
            </AppText>
          </View>
        ))}
      </View>
    </Card>
  );
}

/**
 * `later` draws the line above a step and is skipped for index 0, so lines appear only between
 * steps.
 */
const useStyles = createStyles(({ colors, spacing }) => ({
  card: { gap: spacing.space1, paddingBottom: spacing.space1 },
  step: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    paddingVertical: spacing.space2,
  },
  later: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.border },
  label: { flex: 1 },
}));
