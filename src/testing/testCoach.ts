import type { CoachSearchItem } from '@/discovery/coachTypes';

/** A coach of a list, named as the id, about whom nothing more is known than is given. */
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
