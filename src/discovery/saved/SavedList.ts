import type { Locale } from '@/i18n/locales';
import { withId, withoutId } from '@/runtime/idSets';
import { ObservableState } from '@/runtime/ObservableState';
import { PagedList } from '@/runtime/PagedList';
import { recordChanges } from '@/runtime/recordChanges';

import { getSavedCoachesPage, type SavedCoachesPage, setCoachSaved } from '../api/savedCoachesApi';
import type { CoachSearchItem } from '../coachTypes';

interface SavedListState {
  /** Coaches whose removal is in progress. They stay in the list but are hidden. */
  leaving: ReadonlySet<string>;
  /** Coaches whose removal is being undone. */
  returning: ReadonlySet<string>;
  /** The last removed coach, while the removal can still be undone. */
  undoable?: CoachSearchItem | undefined;
}

/** The user's saved coaches. Each can be removed, and a removal can be undone for a short time. */
export class SavedList {
  readonly pages: PagedList<CoachSearchItem, SavedCoachesPage, 'failed'>;
  readonly state = new ObservableState<SavedListState>({
    leaving: new Set(),
    returning: new Set(),
  });
  /** Coaches removed since the last request started. Its response may still include them. */
  private readonly removed = new Set<string>();
  /** Restored coaches whom a response may not include yet, until a later request has started. */
  private readonly returned = new Map<string, CoachSearchItem>();
  /** The revision of the saved coaches when the first page was requested. */
  private revision: number | undefined;

  constructor(private readonly locale: Locale) {
    this.pages = new PagedList({
      idOf: ({ coachId }) => coachId,
      load: async (cursor, signal) => {
        const revision = recordChanges.revision('savedCoaches');
        this.removed.clear();
        const { returning } = this.state.read();
        for (const id of this.returned.keys()) if (!returning.has(id)) this.returned.delete(id);
        const page = await getSavedCoachesPage(locale, cursor).catch(() => undefined);
        if (!page) return { ok: false, error: 'failed' };
        if (!cursor && !signal.aborted) this.revision = revision;
        const known = page.items.filter(
          ({ coachId }) => !this.removed.has(coachId) && !this.returned.has(coachId),
        );
        const items = cursor ? known : [...this.returned.values(), ...known];
        return { ok: true, data: { ...page, items } };
      },
    });
  }

  /** Reloads the list when it may be out of date. */
  readonly refresh = (): Promise<boolean> => {
    const { leaving, returning } = this.state.read();
    const isOwnChange = leaving.size + returning.size > 0;
    const isChanged = this.revision !== recordChanges.revision('savedCoaches');
    // A coach who was removed on another page may be far down the list, so later pages cannot stay.
    return isChanged && !isOwnChange ? this.pages.reload() : this.pages.recover();
  };

  /** Removes a coach from the list immediately. Resolves to whether the server removed it, too. */
  async remove(coach: CoachSearchItem): Promise<boolean> {
    const { coachId } = coach;
    this.state.change({ leaving: withId(this.state.read().leaving, coachId) });
    const { ok } = await setCoachSaved(coachId, false, this.locale);
    if (ok) {
      this.removed.add(coachId);
      this.returned.delete(coachId);
      this.drop(coachId);
      this.state.change({ undoable: coach });
    }
    // If the removal failed, the coach reappears in the same position.
    this.state.change({ leaving: withoutId(this.state.read().leaving, coachId) });
    return ok;
  }

  /**
   * Puts the last removed coach at the top of the list. Resolves to whether the server saved it
   * again.
   */
  async undo(): Promise<boolean> {
    const { undoable: coach, returning } = this.state.read();
    if (!coach) return true;
    const { coachId } = coach;
    this.removed.delete(coachId);
    this.returned.set(coachId, coach);
    this.drop(coachId);
    this.pages.state.change({ items: [coach, ...this.pages.state.read().items] });
    this.state.change({ undoable: undefined, returning: withId(returning, coachId) });

    const { ok } = await setCoachSaved(coachId, true, this.locale);
    if (!ok) {
      this.returned.delete(coachId);
      this.drop(coachId);
    }
    this.state.change({ returning: withoutId(this.state.read().returning, coachId) });
    return ok;
  }

  private drop(id: string): void {
    const { items } = this.pages.state.read();
    this.pages.state.change({ items: items.filter(({ coachId }) => coachId !== id) });
  }
}
