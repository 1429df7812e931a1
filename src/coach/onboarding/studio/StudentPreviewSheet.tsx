/*
 * Shows the coach a preview of the profile as students see it, in a modal page. The shared
 * `preview` state holds both the coach record and whether the sheet is open; this code only closes
 * it. Once a record is there, `previewTexts` turns it into display texts, and the cards lay them
 * out with the photo, media and resorts.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { DetailPill } from '@/ui/content/DetailPill';
import { IconRow } from '@/ui/content/IconRow';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { createStyles } from '@/ui/createStyles';

import { coachResortName } from '../../coachResort';
import type { CancellationPolicy } from '../../launchLimits';
import { FormBody } from '../common/FormBody';
import { PageModal } from '../common/PageModal';
import { PreviewHero } from './PreviewHero';
import { PreviewMedia } from './PreviewMedia';
import { previewTexts } from './previewTexts';
import type { CoachPreviewRecord } from './profileApi';
import type { ProfileStudio } from './ProfileStudio';

/**
 * Needs a number of days for each policy, so a policy added to the type must get an entry here as
 * well.
 */
type CancellationDays = Record<CancellationPolicy, number>;

interface StudentPreviewSheetProps {
  preview: ProfileStudio['preview'];
  cancellationDays: CancellationDays;
}

/**
 * The content is mounted only when there is a coach record, so `Preview` needs no null checks for
 * the record itself. With `open` true and no record yet, the modal shows without content.
 */
export function StudentPreviewSheet({ preview, cancellationDays }: StudentPreviewSheetProps) {
  const { t } = useI18n();
  // Closing changes `open` alone and leaves `coach` in place, so the content does not disappear at
  // the moment the sheet starts to close.
  const { coach, open } = useObservableState(preview);
  return (
    <PageModal
      closeLabel={t('common.back')}
      onClose={() => preview.change({ open: false })}
      title={t('coachLaunch.studentPreviewTitle')}
      visible={open}
    >
      {coach ? <Preview coach={coach} days={cancellationDays} /> : null}
    </PageModal>
  );
}

/**
 * Media without a URL is left out, as there is nothing to display for it. Language pills use their
 * index as key because names can repeat: two codes without a fixed name both get the coach's other
 * language. An empty resort list shows a fallback text instead of a blank card.
 */
function Preview({ coach, days }: { coach: CoachPreviewRecord; days: CancellationDays }) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  // The days serve as a fallback for a coach record that carries no cancellation days of its own.
  const texts = previewTexts(coach, days, t, locale);
  return (
    <FormBody>
      <PreviewHero avatarUrl={coach.avatarUrl} texts={texts} />
      <PreviewMedia media={coach.media.filter(({ url }) => url)} />
      <Card>
        <SectionTitle title={t('coachLaunch.previewAboutTitle')} variant="h3" />
        <AppText variant="small">{texts.bio}</AppText>
      </Card>
      <Card>
        <SectionTitle title={t('coachLaunch.previewTeachingTitle')} variant="h3" />
        <View style={styles.tags}>
          {texts.styles.map((name) => (
            <DetailPill key={name} icon="trail-sign-outline" label={name} tone="strong" />
          ))}
          {texts.languages.map((name, index) => (
            <DetailPill key={index} icon="language-outline" label={name} />
          ))}
        </View>
      </Card>
      <Card>
        <SectionTitle title={t('coachLaunch.previewResortsTitle')} variant="h3" />
        {coach.resorts.map((resort) => (
          <IconRow key={resort.id} icon="location-outline">
            <AppText variant="small">{coachResortName(resort, locale)}</AppText>
            {resort.timezone ? (
              <AppText color="textSecondary" variant="caption">
                {resort.timezone}
              </AppText>
            ) : null}
          </IconRow>
        ))}
        {coach.resorts.length === 0 ? (
          <AppText color="textSecondary" variant="small">
            {t('coachLaunch.previewResortsFallback')}
          </AppText>
        ) : null}
      </Card>
      <Card>
        <SectionTitle
          icon="calendar-outline"
          title={t('coachLaunch.previewPolicyTitle')}
          variant="h3"
        />
        <AppText variant="small">{texts.policy}</AppText>
      </Card>
    </FormBody>
  );
}

/**
 * Style and language pills share this one container, so wrapping lets them flow on as a single
 * list.
 */
const useStyles = createStyles(({ spacing }) => ({
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
}));
