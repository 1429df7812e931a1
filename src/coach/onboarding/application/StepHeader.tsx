import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';
import { ProgressBar } from '@/ui/states/ProgressBar';

import { TextDisc } from '../common/TextDisc';
import { LAST_STEP } from './ApplicationSteps';

const TITLES = [
  'coachLaunch.stepTitle.1',
  'coachLaunch.stepTitle.2',
  'coachLaunch.stepTitle.3',
] as const;

export function StepHeader({ step }: { step: number }) {
  const { t } = useI18n();
  const styles = useStyles();
  const place = `${step}/${LAST_STEP}`;
  const percent = Math.round((step / LAST_STEP) * 100);
  return (
    <View style={styles.header}>
      <View style={styles.line}>
        <TextDisc text={place} />
        <AppText role="heading" style={styles.title} variant="h2">
          {t(TITLES[step - 1] ?? TITLES[0])}
        </AppText>
        <AppText color="textSecondary" variant="small">
          {`${percent}%`}
        </AppText>
      </View>
      <ProgressBar label={`${t('coachLaunch.step')} ${place}`} percent={percent} />
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  header: { gap: spacing.space2, marginBottom: spacing.space1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  title: { flex: 1 },
}));
