import type { Locale } from '@/i18n/locales';
import { withId, withoutId } from '@/runtime/idSets';
import { ObservableState } from '@/runtime/ObservableState';
import { type LoadResult, RecordLoader } from '@/runtime/RecordLoader';

import { getSavedCoachIds, setCoachSaved } from '../api/savedCoachesApi';

interface SavedCoachIdsState {
  /** The saved coaches as shown, including changes that the server has not confirmed yet. */
  savedIds: ReadonlySet<string>;
  savingIds: ReadonlySet<string>;
}

const NONE: ReadonlySet<string> = new Set();

const changed = (ids: ReadonlySet<string>, id: string, isMember: boolean) =>
  isMember ? withId(ids, id) : withoutId(ids, id);

async function loadSavedIds(userId: string): Promise<LoadResult<ReadonlySet<string>, 'failed'>> {
  const data = await getSavedCoachIds(userId);
  return data ? { ok: true, data } : { ok: false, error: 'failed' };
}

/** The ids of the coaches that a user has saved; always empty for a guest. */
export class SavedCoachIds {
  readonly state = new ObservableState<SavedCoachIdsState>({ savedIds: NONE, savingIds: NONE });
  private readonly loader = new RecordLoader<ReadonlySet<string>, 'failed'>((loadedIds) =>
    this.showLoaded(loadedIds),
  );
  /** The changes since the last load started. Its response may not include them yet. */
  private readonly changes = new Map<string, boolean>();

  constructor(readonly userId: string | undefined) {}

  readonly load = async (): Promise<void> => {
    const { userId } = this;
    if (!userId) return;
    const { savingIds } = this.state.read();
    for (const id of this.changes.keys()) if (!savingIds.has(id)) this.changes.delete(id);
    await this.loader.refresh(() => loadSavedIds(userId));
  };

  /**
   * Saves or removes a coach. Resolves to whether the coach is saved now, or to undefined on
   * failure.
   */
  async toggle(coachId: string, locale: Locale): Promise<boolean | undefined> {
    const willSave = !this.state.read().savedIds.has(coachId);
    this.show(coachId, willSave, true);
    const { ok } = await setCoachSaved(coachId, willSave, locale);
    this.show(coachId, ok ? willSave : !willSave, false);
    // The server may have made the change even so, which the reload after each write finds out.
    if (!ok) this.changes.delete(coachId);
    return ok ? willSave : undefined;
  }

  private showLoaded(loadedIds: ReadonlySet<string>): void {
    let savedIds = loadedIds;
    for (const [id, isSaved] of this.changes) savedIds = changed(savedIds, id, isSaved);
    this.state.change({ savedIds });
  }

  private show(coachId: string, isSaved: boolean, isSaving: boolean): void {
    const { savedIds, savingIds } = this.state.read();
    this.changes.set(coachId, isSaved);
    this.state.change({
      savedIds: changed(savedIds, coachId, isSaved),
      savingIds: changed(savingIds, coachId, isSaving),
    });
  }
}
