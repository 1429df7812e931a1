import { heldState } from '@/runtime/heldState';

import {
  type CoachMediaItem,
  type CoachProfileRecord,
  fetchCoachProfile,
} from '../../coachProfile';
import { fetchLaunchBootstrap } from '../../launchBootstrap';
import { type LaunchLimits, readLaunchLimits } from '../../launchLimits';

interface RecordState {
  /** Until the first load has ended. */
  loading: boolean;
  /** The profile or the limits have never arrived. A later failure leaves what shows alone. */
  failed: boolean;
  record: CoachProfileRecord | undefined;
  limits: LaunchLimits;
}

export type StudioRecord = ReturnType<typeof studioRecord>;

/** The profile as the server holds it, and the limits within which it can be changed. */
export function studioRecord(onLoaded: (record: CoachProfileRecord) => void) {
  const state = heldState<RecordState>({
    loading: true,
    failed: false,
    record: undefined,
    limits: readLaunchLimits({}),
  });
  const media = () => state.read().record?.media ?? [];
  let hasLimits = false;
  let startedLoads = 0;
  let shownLoad = 0;

  function change(changes: Partial<CoachProfileRecord>) {
    const { record } = state.read();
    if (record) state.change({ record: { ...record, ...changes } });
  }

  async function load() {
    const thisLoad = ++startedLoads;
    state.change({ failed: false });
    const [profile, bootstrap] = await Promise.all([fetchCoachProfile(), fetchLaunchBootstrap()]);
    if (profile.ok && thisLoad > shownLoad) {
      shownLoad = thisLoad;
      onLoaded(profile.data);
      state.change({ record: profile.data });
    }
    if (bootstrap.ok) {
      hasLimits = true;
      state.change({ limits: bootstrap.data.limits });
    }
    state.change({ loading: false, failed: !state.read().record || !hasLimits });
  }

  return {
    state,
    media,
    load,
    setAvatarUrl: (avatarUrl: string) => change({ avatarUrl }),
    /** A load during the upload may have brought some of them already. */
    addMedia(items: readonly CoachMediaItem[]) {
      const added = items.filter((item) => !media().some(({ id }) => id === item.id));
      change({ media: [...media(), ...added] });
    },
  };
}
