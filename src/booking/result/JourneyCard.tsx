import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { StepDot } from '@/ui/content/StepDot';
import { createStyles } from '@/ui/createStyles';

const CURRENT = 1;

/** Shows three steps: the first is done and the second is in progress. */
export function JourneyCard({ steps }: { steps: readonly string[] }) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <Card>
      <SectionTitle title={t('navigation.paymentReturn.journeyTitle')} variant="h3" />
      <View style={styles.steps}>
        {steps.map((label, index) => (
          <View key={label} style={styles.step}>
            {index < steps.length - 1 ? (
              <View style={[styles.line, index < CURRENT && styles.doneLine]} />
            ) : null}
            <StepDot current={CURRENT} index={index} />
            <AppText
              color={index === CURRENT ? 'primary' : 'textSecondary'}
              maxFontSizeMultiplier={1.3}
              style={[styles.label, index === CURRENT && styles.currentLabel]}
              variant="caption"
            >
              {label}
            </AppText>
          </View>
        ))}
      </View>
    </Card>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  steps: { flexDirection: 'row' },
  step: { flex: 1, alignItems: 'center', gap: spacing.space1 },
  // Connects this step's dot with the next one, which covers the end of the line.
  line: {
    position: 'absolute',
    top: 11,
    left: '50%',
    width: '100%',
    height: 2,
    backgroundColor: colors.border,
  },
  doneLine: { backgroundColor: colors.success },
  label: { paddingHorizontal: 2, textAlign: 'center' },
  currentLabel: { fontWeight: '700' },
}));
