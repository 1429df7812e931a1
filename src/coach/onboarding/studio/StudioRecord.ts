import { RecordLoader } from '@/runtime/RecordLoader';

import {
  type CoachMediaItem,
  type CoachProfileRecord,
  fetchCoachProfile,
} from '../../coachProfileApi';
import { fetchLaunchBootstrap } from '../../launchBootstrapApi';
import type { LaunchLimits } from '../../launchLimits';

interface StudioData {
  record: CoachProfileRecord;
  limits: LaunchLimits;
  coachUserId: string;
}

async function fetchStudio() {
  const [profile, bootstrap] = await Promise.all([fetchCoachProfile(), fetchLaunchBootstrap()]);
  if (!profile.ok) return profile;
  if (!bootstrap.ok) return bootstrap;
  const { limits, coachUserId } = bootstrap.data;
  return { ok: true, data: { record: profile.data, limits, coachUserId } } as const;
}

/** The profile on the server, and the limits for changing it. */
export class StudioRecord {
  private readonly loader = new RecordLoader<StudioData>(({ record }) => this.onNewer(record));
  readonly state = this.loader.state;

  constructor(private readonly onNewer: (record: CoachProfileRecord) => void) {}

  /** Returns the error code if loading failed. */
  async load(): Promise<string | undefined> {
    await this.loader.refresh(fetchStudio);
    return this.state.read().error;
  }

  retry(): Promise<void> {
    return this.loader.retry(fetchStudio);
  }

  profile(): CoachProfileRecord | undefined {
    return this.state.read().data?.record;
  }

  media(): readonly CoachMediaItem[] {
    return this.profile()?.media ?? [];
  }

  /**
   * Returns the check of the newest record for `sendOnNewest`. Without `isMade`, the change is
   * always sent again, so it must be safe to repeat.
   */
  checkNewestFor(isMade: () => boolean = () => false) {
    return async () => {
      if (await this.load()) return 'unknown';
      return isMade() ? 'saved' : 'open';
    };
  }

  setAvatarUrl(avatarUrl: string): void {
    this.loader.update((data) => ({ ...data, record: { ...data.record, avatarUrl } }));
  }
}
