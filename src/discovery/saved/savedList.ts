import type { Locale } from '@/i18n/locales';
import { heldState } from '@/runtime/heldState';
import { withId, withoutId } from '@/runtime/idSets';
import { PagedList } from '@/runtime/pagedList';

import type { CoachSearchItem } from '../coachTypes';
import {
  getSavedCoachesPage,
  type SavedCoachesPage,
  setCoachSaved,
} from '../services/savedCoaches';

interface SavedListState {
  /** Coaches whose removal is on its way. They are still listed, but not shown. */
  leaving: ReadonlySet<string>;
  /** Coaches whose removal is being undone. */
  returning: ReadonlySet<string>;
  /** The coach removed last, while that can still be undone. */
  undoable?: CoachSearchItem | undefined;
}

/** The user's saved coaches, of which each can be removed, and brought back for a while. */
export class SavedList {
  readonly pages: PagedList<CoachSearchItem, SavedCoachesPage, 'failed'>;
  readonly state = heldState<SavedListState>({ leaving: new Set(), returning: new Set() });
  /** Who was removed since the last request, whose answer may not know of it. */
  private readonly removed = new Set<string>();
  /** The same for those who were brought back; they stay until a request that began after that. */
  private readonly returned = new Map<string, CoachSearchItem>();

  constructor(private readonly locale: Locale) {
    this.pages = new PagedList({
      idOf: ({ coachId }) => coachId,
      load: async (cursor) => {
        this.removed.clear();
        const { returning } = this.state.read();
        for (const id of this.returned.keys()) if (!returning.has(id)) this.returned.delete(id);
        const page = await getSavedCoachesPage(locale, cursor).catch(() => undefined);
        if (!page) return { ok: false, error: 'failed' };
        const known = page.items.filter(
          ({ coachId }) => !this.removed.has(coachId) && !this.returned.has(coachId),
        );
        const items = cursor ? known : [...this.returned.values(), ...known];
        return { ok: true, data: { ...page, items } };
      },
    });
  }

  /** Takes a coach off the list at once; gives whether the server did so, too. */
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
    // Without the mark, a coach that the server still has is back in the old place.
    this.state.change({ leaving: withoutId(this.state.read().leaving, coachId) });
    return ok;
  }

  /** Puts the coach removed last on top of the list; gives whether the server saved it again. */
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
