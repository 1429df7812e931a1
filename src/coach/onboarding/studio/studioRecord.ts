import { RecordLoader } from '@/runtime/RecordLoader';

import {
  type CoachMediaItem,
  type CoachProfileRecord,
  fetchCoachProfile,
} from '../../coachProfile';
import { fetchLaunchBootstrap } from '../../launchBootstrap';
import type { LaunchLimits } from '../../launchLimits';

interface StudioData {
  record: CoachProfileRecord;
  limits: LaunchLimits;
}

export type StudioRecord = ReturnType<typeof studioRecord>;

async function fetchStudio() {
  const [profile, bootstrap] = await Promise.all([fetchCoachProfile(), fetchLaunchBootstrap()]);
  if (!profile.ok) return profile;
  if (!bootstrap.ok) return bootstrap;
  return { ok: true, data: { record: profile.data, limits: bootstrap.data.limits } } as const;
}

/** The profile on the server, and the limits for changing it. */
export function studioRecord(onNewer: (record: CoachProfileRecord) => void) {
  const loader = new RecordLoader<StudioData>(({ record }) => onNewer(record));
  const { state } = loader;

  /** Returns the error code if loading failed. */
  async function load(): Promise<string | undefined> {
    await loader.refresh(fetchStudio);
    return state.read().error;
  }

  return {
    state,
    load,
    retry: () => loader.retry(fetchStudio),
    profile: () => state.read().data?.record,
    media: (): readonly CoachMediaItem[] => state.read().data?.record.media ?? [],
    /**
     * Checks the newest record for `sendOnNewest`. Without `isMade`, the change is always sent
     * again, so it must be safe to repeat.
     */
    checkNewestFor:
      (isMade: () => boolean = () => false) =>
      async () => {
        if (await load()) return 'unknown';
        return isMade() ? 'saved' : 'open';
      },
    setAvatarUrl: (avatarUrl: string) =>
      loader.update((data) => ({ ...data, record: { ...data.record, avatarUrl } })),
  };
}
