import type { Locale } from '@/i18n/locales';
import { heldState } from '@/runtime/heldState';

import type { CoachSearchItem } from '../coachTypes';
import { getRecentlyViewedCoaches, type RecentlyViewedCoach } from '../recentlyViewed';
import { getSavedCoachesPage, setCoachSaved } from '../savedCoaches';

interface SavedListState {
  /** As the server lists them, those that are just being removed included. */
  listed: CoachSearchItem[];
  /** Coaches whose removal is on its way; they are no longer shown. */
  leaving: ReadonlySet<string>;
  /** Coaches whose removal is being undone. */
  returning: ReadonlySet<string>;
  /** A load of the first page is running: one that has nothing to show yet, or a later one. */
  run?: 'loading' | 'refreshing' | undefined;
  loadingMore: boolean;
  failed: boolean;
  /** The coach removed last, while that can still be undone. */
  undoable?: CoachSearchItem | undefined;
  recentlyViewed: RecentlyViewedCoach[];
}

const withId = (ids: ReadonlySet<string>, id: string) => new Set([...ids, id]);
const withoutId = (ids: ReadonlySet<string>, id: string) =>
  new Set([...ids].filter((entry) => entry !== id));
const withoutCoach = (coaches: CoachSearchItem[], id: string) =>
  coaches.filter(({ coachId }) => coachId !== id);

/** The user's saved coaches, page after page. */
export class SavedList {
  readonly state = heldState<SavedListState>({
    listed: [],
    leaving: new Set(),
    returning: new Set(),
    run: 'loading',
    loadingMore: false,
    failed: false,
    recentlyViewed: [],
  });
  private loads = 0;
  /** Rises with every first page that is shown; what was asked for before it is out of date. */
  private edition = 0;
  private nextCursor: string | undefined;
  private removedDuringLoad = new Set<string>();

  async reload(locale: Locale): Promise<void> {
    const load = ++this.loads;
    const isNewest = () => load === this.loads;
    const { run, failed, listed } = this.state.read();
    // A list that could not be loaded is not known to be empty.
    const isFirst = run === 'loading' || (failed && listed.length === 0);
    this.state.change({ run: isFirst ? 'loading' : 'refreshing', failed: false });
    this.removedDuringLoad = new Set();

    void getRecentlyViewedCoaches().then((recentlyViewed) => {
      if (isNewest()) this.state.change({ recentlyViewed });
    });

    try {
      const { items, nextCursor } = await getSavedCoachesPage(locale);
      if (!isNewest()) return;
      this.edition += 1;
      this.nextCursor = nextCursor;
      const current = items.filter(({ coachId }) => !this.removedDuringLoad.has(coachId));
      this.state.change({ listed: current, run: undefined, loadingMore: false });
    } catch {
      if (isNewest()) this.state.change({ failed: true, run: undefined });
    }
  }

  /** Gives whether the next page arrived; yes, too, when there is none to ask for now. */
  async loadMore(locale: Locale): Promise<boolean> {
    const { edition, nextCursor } = this;
    if (!nextCursor || this.state.read().loadingMore) return true;
    this.state.change({ loadingMore: true });
    const page = await getSavedCoachesPage(locale, nextCursor).catch(() => undefined);
    if (edition !== this.edition) return true;

    this.state.change({ loadingMore: false });
    if (!page) return false;
    this.nextCursor = page.nextCursor;
    const { listed } = this.state.read();
    const known = new Set(listed.map(({ coachId }) => coachId));
    const added = page.items.filter(({ coachId }) => !known.has(coachId));
    this.state.change({ listed: [...listed, ...added] });
    return true;
  }

  /** Takes a coach off the list at once; gives whether the server did so, too. */
  async remove(coach: CoachSearchItem, locale: Locale): Promise<boolean> {
    const { coachId } = coach;
    this.state.change({ leaving: withId(this.state.read().leaving, coachId) });
    const { ok } = await setCoachSaved(coachId, false, locale);

    // Without the mark, a coach that the server still has is back in the old place.
    const { leaving, listed } = this.state.read();
    this.state.change({
      leaving: withoutId(leaving, coachId),
      ...(ok && { listed: withoutCoach(listed, coachId), undoable: coach }),
    });
    if (ok) this.removedDuringLoad.add(coachId);
    return ok;
  }

  /** Puts the coach removed last on top of the list; gives whether the server saved it again. */
  async undo(locale: Locale): Promise<boolean> {
    const { undoable: coach, listed, returning } = this.state.read();
    if (!coach) return true;
    const { coachId } = coach;
    this.removedDuringLoad.delete(coachId);
    this.state.change({
      undoable: undefined,
      listed: [coach, ...withoutCoach(listed, coachId)],
      returning: withId(returning, coachId),
    });
    const { ok } = await setCoachSaved(coachId, true, locale);

    const now = this.state.read();
    this.state.change({
      returning: withoutId(now.returning, coachId),
      listed: ok ? now.listed : withoutCoach(now.listed, coachId),
    });
    return ok;
  }
}
