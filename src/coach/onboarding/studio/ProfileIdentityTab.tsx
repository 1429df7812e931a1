import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { AppPressable } from '@/ui/controls/AppPressable';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';

import { FormField } from '../common/FormField';
import { TextLink } from '../common/TextLink';
import { AvatarRow } from '../media/AvatarRow';
import type { ProfileStudio } from './ProfileStudio';

const NAME_LENGTH = 120;
const BIO_LENGTH = 8000;

function Counter({ text, max }: { text: string; max: number }) {
  return (
    <AppText color="textSecondary" variant="caption">
      {`${text.length}/${max}`}
    </AppText>
  );
}

interface ProfileIdentityTabProps {
  studio: ProfileStudio;
  avatarUrl: string | null;
}

export function ProfileIdentityTab({ studio, avatarUrl }: ProfileIdentityTabProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { edit, state } = studio.editor;
  const { form, englishOpen } = useObservableState(state);
  return (
    <Card style={styles.card}>
      <SectionTitle
        icon="images-outline"
        title={t('coachLaunch.profileSectionImpression')}
        variant="h3"
      />
      <AvatarRow avatarUrl={avatarUrl} studio={studio} />
      <FormField
        guidance={t('coachLaunch.publicNameGuidance')}
        label={t('coachLaunch.publicName')}
        trailing={<Counter max={NAME_LENGTH} text={form.publicName} />}
      >
        <AppTextInput
          aria-label={t('coachLaunch.publicName')}
          maxLength={NAME_LENGTH}
          onChangeText={(publicName) => edit({ publicName })}
          placeholder={t('coachLaunch.publicNamePlaceholder')}
          value={form.publicName}
        />
      </FormField>
      <FormField
        guidance={t('coachLaunch.bioGuidance')}
        label={t('coachLaunch.bioZh')}
        trailing={<Counter max={BIO_LENGTH} text={form.bioZh} />}
      >
        <AppTextInput
          aria-label={t('coachLaunch.bioZh')}
          boxStyle={styles.bio}
          maxLength={BIO_LENGTH}
          multiline
          onChangeText={(bioZh) => edit({ bioZh })}
          placeholder={t('coachLaunch.bioPlaceholder')}
          value={form.bioZh}
        />
        <Notice icon="bulb-outline" text={t('coachLaunch.bioPrompt')} tone="neutral" />
      </FormField>
      {englishOpen ? (
        <FormField
          label={t('coachLaunch.bioEn')}
          trailing={
            <AppPressable
              accessibilityHint={t('common.close')}
              hitSlop={13}
              onPress={() => state.change({ englishOpen: form.bioEn.trim() !== '' })}
            >
              <Counter max={BIO_LENGTH} text={form.bioEn} />
            </AppPressable>
          }
        >
          <AppTextInput
            aria-label={t('coachLaunch.bioEn')}
            boxStyle={styles.bio}
            maxLength={BIO_LENGTH}
            multiline
            onChangeText={(bioEn) => edit({ bioEn })}
            placeholder={t('coachLaunch.bioEnPlaceholder')}
            value={form.bioEn}
          />
        </FormField>
      ) : (
        <TextLink
          icon="add-circle-outline"
          label={t('coachLaunch.addEnglishBio')}
          onPress={() => state.change({ englishOpen: true })}
        />
      )}
    </Card>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  card: { gap: spacing.space4 },
  bio: { minHeight: 132 },
}));
