import { RecordLoader } from '@/runtime/recordLoader';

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

/** The profile as the server holds it, and the limits within which it can be changed. */
export function studioRecord(onNewer: (record: CoachProfileRecord) => void) {
  const loader = new RecordLoader<StudioData>(({ record }) => onNewer(record));
  const { state } = loader;

  /** Returns the code of a failure. */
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
    /** For `sendOnNewest`. Without a test, the change is one that can be made twice. */
    lookFor:
      (isMade: () => boolean = () => false) =>
      async () => {
        if (await load()) return 'unknown';
        return isMade() ? 'saved' : 'open';
      },
    setAvatarUrl: (avatarUrl: string) =>
      loader.update((data) => ({ ...data, record: { ...data.record, avatarUrl } })),
  };
}
