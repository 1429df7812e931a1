import {
  fetchSavedCoaches,
  updateSavedCoach,
  type WishlistCoachItem,
} from '@/accountApi/savedCoachesApi';
import { recordsOf, textOf } from '@/domain/fields';
import type { Locale } from '@/i18n/locales';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { defaultSystemAvatarUrl } from '@/runtime/media/systemAvatars';

import type { CoachSearchItem } from '../coachTypes';

/** Returns the ids of the coaches that the signed-in user has saved, or undefined on failure. */
export async function getSavedCoachIds(userId: string): Promise<Set<string> | undefined> {
  try {
    const backend = getSupabase();
    const lists = await backend.from('wishlists').select('id').eq('user_id', userId);
    if (lists.error) return undefined;
    const listIds = idsIn(lists.data, 'id');
    if (listIds.length === 0) return new Set();
    const coaches = await backend
      .from('wishlist_items')
      .select('coach_user_id')
      .in('wishlist_id', listIds);
    return coaches.error ? undefined : new Set(idsIn(coaches.data, 'coach_user_id'));
  } catch {
    return undefined;
  }
}

function idsIn(rows: unknown, column: string): string[] {
  return recordsOf(rows)
    .map((row) => textOf(row[column]))
    .filter(Boolean);
}

export interface SavedCoachesPage {
  items: CoachSearchItem[];
  /** Absent on the last page. */
  nextCursor?: string | undefined;
}

/** Rejects with an error whose message is the code from the account service. */
export async function getSavedCoachesPage(
  locale: Locale,
  cursor?: string,
): Promise<SavedCoachesPage> {
  const result = await fetchSavedCoaches(locale, cursor);
  if (!result.ok) throw new Error(result.error);
  const { items, nextCursor } = result.data;
  return { items: items.map(listItemOf), nextCursor: nextCursor ?? undefined };
}

function listItemOf(coach: WishlistCoachItem): CoachSearchItem {
  const { coachId, publicName, sportType, avgRating, ratingCount, primaryResort } = coach;
  return {
    coachId,
    publicName,
    sportType,
    avgRating,
    ratingCount,
    avatarUrl: coach.avatarUrl || defaultSystemAvatarUrl(coachId),
    coachLevel: coach.coachLevel ?? undefined,
    privatePriceJpy: coach.privatePriceJpy ?? undefined,
    // Only the name of the resort is known, which is all that a card shows.
    supportedResorts: primaryResort
      ? [{ id: primaryResort, name: primaryResort, groupPrice: null, pricingConfirmed: false }]
      : undefined,
  };
}

type SaveCoachResult = { ok: true } | { ok: false; error: string };

export async function setCoachSaved(
  coachId: string,
  saved: boolean,
  locale: Locale,
): Promise<SaveCoachResult> {
  const result = await updateSavedCoach(coachId, saved, locale);
  return result.ok ? { ok: true } : { ok: false, error: result.error };
}
