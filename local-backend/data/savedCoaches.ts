import { stableUuid } from '../core/stableUuid';
import { records, type State } from '../core/State';
import { coaches } from './coaches/coaches';
import { people } from './people';

interface SavedCoach {
  /**
   * Increases with every entry, so that a page can continue after the last entry of the previous
   * one.
   */
  number: number;
  accountId: string;
  coachId: string;
}

/** One learner has saved a few coaches, the other more than fit on one page. */
export const savedCoaches = records<SavedCoach[]>((state) => {
  if (state.dataSet.name === 'empty') return [];
  const ids = coaches(state).map(({ id }) => id);
  const saved = [
    ...ids.slice(1, 5).map((coachId) => ({ accountId: people.learner.id, coachId })),
    ...ids.slice(0, 26).map((coachId) => ({ accountId: people.secondLearner.id, coachId })),
  ];
  return saved.map((entry, index) => ({ number: index + 1, ...entry }));
});

/** An account's saved coaches, newest first. */
export function savedBy(state: State, accountId: string): SavedCoach[] {
  return savedCoaches(state)
    .filter((saved) => saved.accountId === accountId)
    .reverse();
}

/** Each account has exactly one wishlist. */
export const wishlistId = (accountId: string) => stableUuid(`wishlist ${accountId}`);
