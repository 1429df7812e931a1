import { useCallback, useState } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { labelled } from '@/i18n/labelled';
import { usePageLoad } from '@/navigation/usePageLoad';
import { useObservableState } from '@/runtime/ObservableState';
import { useOneAtATime } from '@/runtime/useOneAtATime';
import { AppText } from '@/ui/content/AppText';
import { SegmentedTabs } from '@/ui/controls/SegmentedTabs';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { LoadFailure } from '@/ui/states/LoadFailure';
import { LoadingBlocks } from '@/ui/states/LoadingBlocks';
import { surfaceColors } from '@/ui/theme';

import { EditorHeader } from '../EditorHeader';
import { LockedFeature } from '../LockedFeature';
import { AvailabilityEditor } from './AvailabilityEditor';
import { CreateTab } from './CreateTab';
import { windowEndOf } from './draft';
import { ManageTab } from './ManageTab';
import { PublishBar } from './PublishBar';
import { useAvailabilityWrites } from './useAvailabilityWrites';

export function CoachAvailabilityFeatureScreen({ openOrder }: { openOrder: (id: string) => void }) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  const [editor] = useState(() => new AvailabilityEditor());
  const { locked, snapshot, zone, today, draft, tab } = useObservableState(editor.state);
  const writes = useAvailabilityWrites(editor);
  const publishing = useOneAtATime();

  const { loading, error } = useObservableState(editor.record);
  usePageLoad(
    'coach-availability',
    useCallback(() => editor.load(locale), [editor, locale]),
  );
  const retry = () => void editor.retry(locale);

  if (locked) return <LockedFeature reason="pricing" />;
  if (!snapshot) {
    return loading ? (
      <LoadingBlocks heights={[160, 300]} />
    ) : (
      <LoadFailure description={t('coachLaunch.availabilityLoadFailed')} onRetry={retry} />
    );
  }

  const slotCount = snapshot.slots.length;
  // It scrolls with the tab, because large text leaves little room for what is edited.
  const head = (
    <EditorHeader
      icon="calendar-outline"
      line={labelled(locale, t('coachLaunch.resortTimezone'), zone)}
      title={t('coachLaunch.calendarTitle')}
      trailing={
        <View accessible style={styles.hours}>
          <AppText color="primary" variant="h3">
            {`${snapshot.summary.availableHours30d}h`}
          </AppText>
          <AppText color="primary" variant="caption">
            {t('coachLaunch.next30Days')}
          </AppText>
        </View>
      }
    />
  );
  return (
    <AppScreen padded={false} scroll={false}>
      <View style={styles.tabs}>
        <SegmentedTabs
          onSelect={(chosen) => editor.state.change({ tab: chosen })}
          selected={tab}
          tabs={[
            { value: 'create', label: t('coachLaunch.availabilityTabOpen') },
            { value: 'manage', label: t('coachLaunch.availabilityTabManage'), count: slotCount },
          ]}
        />
      </View>
      {tab === 'manage' ? (
        <ManageTab
          editor={editor}
          head={head}
          onRetry={error ? retry : undefined}
          openOrder={openOrder}
          slots={snapshot.slots}
          writes={writes}
        />
      ) : (
        <>
          <CreateTab editor={editor} head={head} slots={snapshot.slots} />
          <PublishBar
            draft={draft}
            onPublish={() => void publishing.run(writes.save)}
            publishing={publishing.busy}
            windowEnd={windowEndOf(today)}
          />
        </>
      )}
    </AppScreen>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  tabs: { paddingHorizontal: spacing.space4, paddingVertical: spacing.space3 },
  hours: {
    alignItems: 'center',
    paddingHorizontal: spacing.space2,
    paddingVertical: spacing.space1,
    borderRadius: radius.lg,
    backgroundColor: surfaceColors.selected,
  },
}));
