/*
 * Lets an account read, add and remove saved coaches, and exposes the same entries as two tables.
 * All of it works on the one list from `savedCoaches`, in which each entry has a `number`. That
 * number serves as the paging cursor, so removing an entry between two requests does not shift the
 * next page.
 */
import type { AddRoutes } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import { portraitUrl } from '../../data/coaches/coachFiles';
import { resortName } from '../../data/resorts';
import { ratingOf, reviewsOf } from '../../data/reviews/reviews';
import { savedBy, savedCoaches, wishlistId } from '../../data/savedCoaches';
import { jsonBody, requireAccount } from '../../hosted/call';
import { findBookableCoach } from '../../rules/coaches/gate';
import { pricesInYen } from '../../rules/prices';
import { respond } from '../responses';

/** An account's saved coaches, as API routes and as tables. */
export const wishlist: AddRoutes = ({ web, tables, state }) => {
  const path = '/api/mobile/wishlist/items';

  // Returns an empty array for a coach who cannot be booked, which `flatMap` below drops. A page
  // can therefore have fewer items than `limit` although more follow.
  function item(coachId: string, locale: unknown) {
    const coach = findBookableCoach(state, coachId);
    if (!coach) return [];
    const [mainResort] = coach.resorts;
    const { average, count } = ratingOf(reviewsOf(state, coachId));
    return {
      coachId,
      publicName: coach.name,
      avatarUrl: portraitUrl(coach),
      sportType: coach.sport,
      coachLevel: coach.level,
      privatePriceJpy: pricesInYen(coach)?.private ?? null,
      avgRating: average,
      ratingCount: count,
      primaryResort: mainResort ? resortName(mainResort, locale) : '',
    };
  }

  web.get(path, (call) => {
    const { limit = 20, cursor = Infinity, locale } = call.req.query();
    const rest = savedBy(state, requireAccount(call).id).filter(
      ({ number }) => number < Number(cursor),
    );
    // The next cursor is taken from this page of entries, not from the items shown, so it moves on
    // even past coaches who are left out.
    const page = rest.slice(0, Number(limit));
    return respond({
      items: page.flatMap(({ coachId }) => item(coachId, locale)),
      nextCursor: page.length < rest.length ? `${page.at(-1)?.number}` : null,
    });
  });

  web.post(path, async (call) => {
    const accountId = requireAccount(call).id;
    const coach = findBookableCoach(state, (await jsonBody(call)).coachId);
    if (!coach) throw refusal(404, 'COACH_NOT_FOUND');
    const saved = savedCoaches(state);
    if (!saved.some((entry) => entry.accountId === accountId && entry.coachId === coach.id)) {
      // Numbers continue from the last entry: after 1, 2 and 5 comes 6. This relies on the list
      // staying in ascending order, which appending keeps.
      saved.push({ number: (saved.at(-1)?.number ?? 0) + 1, accountId, coachId: coach.id });
    }
    return respond();
  });

  web.delete(path, (call) => {
    const accountId = requireAccount(call).id;
    const saved = savedCoaches(state);
    const index = saved.findIndex(
      (entry) => entry.accountId === accountId && entry.coachId === call.req.query('coachId'),
    );
    // `findIndex` gives -1 for a coach who was not saved, and `splice(-1, 1)` would remove the
    // last entry of the list, possibly that of another account.
    if (index >= 0) saved.splice(index, 1);
    return respond();
  });

  tables.set('wishlists', {
    // Wishlists are not stored themselves: each account with at least one saved coach yields one
    // row.
    rows: () =>
      [...new Set(savedCoaches(state).map(({ accountId }) => accountId))].map((accountId) => ({
        id: wishlistId(accountId),
        user_id: accountId,
      })),
    mayRead: (row, accountId) => row.user_id === accountId,
  });

  tables.set('wishlist_items', {
    rows: () =>
      savedCoaches(state).map(({ accountId, coachId }) => ({
        wishlist_id: wishlistId(accountId),
        coach_user_id: coachId,
      })),
    mayRead: (row, accountId) =>
      accountId !== undefined && row.wishlist_id === wishlistId(accountId),
  });
};
