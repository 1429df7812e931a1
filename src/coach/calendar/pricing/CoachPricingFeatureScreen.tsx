/*
 * Lays out the price form of a coach, with one tab for private lessons and one for groups. The
 * editor hook supplies the loaded data, the inputs and the handlers, and this component only
 * chooses what to show from them. Input travels down as one form object and comes back through its
 * onChange. The faults of both tabs are worked out here from the same inputs and handed to the
 * footer, so a fault on the tab that is not open counts too.
 */
import { dotted } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCode } from '@/i18n/textForCode';
import { AppText } from '@/ui/content/AppText';
import { StatusPill } from '@/ui/content/StatusPill';
import { SegmentedTabs } from '@/ui/controls/SegmentedTabs';
import { createStyles } from '@/ui/createStyles';
import { FormScreen } from '@/ui/layout/FormScreen';
import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';
import { Notice } from '@/ui/states/Notice';

import { coachResortName } from '../../coachResort';
import { EditorHeader } from '../EditorHeader';
import { LockedFeature } from '../LockedFeature';
import { GroupPricing } from './GroupPricing';
import { isLocked } from './PricingEditor';
import { PricingFooter } from './PricingFooter';
import { pricingFaults } from './pricingInputs';
import { PrivatePricing } from './PrivatePricing';
import { usePricingEditor } from './usePricingEditor';

export function CoachPricingFeatureScreen() {
  const { t, locale } = useI18n();
  const styles = useStyles();
  const editor = usePricingEditor();
  const { state, bootstrap, loading, dirty, tab, page, openTab, change, save, retry } = editor;
  // The shown inputs include edits that are not saved yet, so the tabs, the group marker and the
  // fault check all follow the form and not the last saved prices.
  const { shown: inputs, saving } = state;

  // The blocks stand in only while there is no data at all. During a later reload the bootstrap is
  // still there, so the form stays on screen and keeps its place.
  if (!bootstrap && loading) return <LoadingBlocks heights={[116, 58, 330]} />;
  if (!bootstrap) {
    return <LoadFailure description={t('coachLaunch.pricingLoadFailed')} onRetry={retry} />;
  }

  // This has to follow the two checks above, because isLocked reads the resorts of a loaded
  // bootstrap.
  if (isLocked(bootstrap)) return <LockedFeature reason="resort" />;

  const { policy, current } = bootstrap;
  const isApplied = bootstrap.levelSource === 'applied';
  const levelAndResorts = [
    t(isApplied ? 'coachLaunch.appliedCoachLevel' : 'coachLaunch.approvedCoachLevel'),
    textForCode(t, 'coachLaunch.levelName.', bootstrap.level, ''),
    ...bootstrap.resorts.map(({ resorts }) => resorts && coachResortName(resorts, locale)),
  ];
  // Both tabs get the same object, so switching tabs loses no input. While a save runs, editable
  // is false and PricingEditor.change drops changes as well.
  const form = { inputs, policy, editable: !saving, onChange: change };
  return (
    <>
      <FormScreen ref={page} style={styles.page}>
        <EditorHeader
          icon="pricetag-outline"
          line={dotted(...levelAndResorts)}
          title={t('coachLaunch.pricingTitle')}
          trailing={<StatusPill label={policy.currency} style={styles.currency} tone="info" />}
        />
        <AppText color="textSecondary" variant="small">
          {t(current.length ? 'coachLaunch.pricingEditEducation' : 'coachLaunch.pricingEducation')}
        </AppText>
        {editor.isOutdated && (
          <Notice
            action={{ label: t('common.retry'), onPress: retry }}
            text={t('coachLaunch.pricingLoadFailed')}
            tone="warning"
          />
        )}
        {isApplied && (
          <Notice icon="time-outline" text={t('coachLaunch.pendingPricingLevelHint')} />
        )}
        <SegmentedTabs
          onSelect={openTab}
          selected={tab}
          tabs={[
            { value: 'private', label: t('coachLaunch.privateLesson') },
            {
              value: 'group',
              label: t('coachLaunch.groupLessonOptional'),
              isOn: inputs.groupEnabled,
            },
          ]}
        />
        {tab === 'private' ? <PrivatePricing {...form} /> : <GroupPricing {...form} />}
      </FormScreen>
      <PricingFooter
        dirty={dirty}
        effectiveAt={state.effectiveAt}
        invalid={Object.values(pricingFaults(inputs, policy)).includes(true)}
        onSave={save}
        saving={saving}
      />
    </>
  );
}

/**
 * The currency pill is centred by itself, whatever alignment the header gives to its other
 * children.
 */
const useStyles = createStyles(({ spacing }) => ({
  page: { gap: spacing.space3, paddingVertical: spacing.space4 },
  currency: { alignSelf: 'center' },
}));
