import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { Icon } from '@/ui/content/Icon';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { toneColors } from '@/ui/theme';

import { FormField } from '../common/FormField';
import { steppedYears, typedYears } from './profileForm';

export function ExperienceField({
  years,
  onChange,
}: {
  years: string;
  onChange: (years: string) => void;
}) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <FormField guidance={t('coachLaunch.experienceGuidance')} label={t('coachLaunch.experience')}>
      <View style={styles.stepper}>
        <IconButton
          color={toneColors.info.text}
          icon="remove"
          label={t('coachLaunch.decreaseExperience')}
          onPress={() => onChange(steppedYears(years, -1))}
          style={styles.button}
        />
        <AppTextInput
          aria-label={t('coachLaunch.experience')}
          inputMode="numeric"
          leading={<Icon color={toneColors.info.text} name="ribbon-outline" />}
          maxLength={2}
          onChangeText={(text) => onChange(typedYears(text, years))}
          selectTextOnFocus
          style={styles.years}
          value={years}
        />
        <IconButton
          color={toneColors.info.text}
          icon="add"
          label={t('coachLaunch.increaseExperience')}
          onPress={() => onChange(steppedYears(years, 1))}
          style={styles.button}
        />
      </View>
    </FormField>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  stepper: { flexDirection: 'row', alignItems: 'center', gap: spacing.space3 },
  button: { backgroundColor: toneColors.info.bg },
  years: { width: 84 },
}));
