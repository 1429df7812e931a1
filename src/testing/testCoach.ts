import type { CoachSearchItem } from '@/discovery/coachTypes';

/** A coach in a list, with the id as the name and only the given details. */
export function testCoach(coachId: string, known: Partial<CoachSearchItem> = {}): CoachSearchItem {
  return {
    coachId,
    publicName: coachId,
    avatarUrl: '',
    sportType: 'both',
    avgRating: 0,
    ratingCount: 0,
    ...known,
  };
}
