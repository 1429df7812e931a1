import { records, type State } from '../core/State';
import { type Account, accounts } from './accounts';
import { newCoach } from './coaches/coach';
import { coaches, findCoach } from './coaches/coaches';
import { portraitUrl } from './coaches/coachFiles';
import { people, type Person } from './people';

/** A row of the table `users`: the product's own record of an account. */
type UserRow = {
  id: string;
  role: string | null;
  status: string;
  display_name: string;
  /** A path on the product's web site. */
  avatar_url: string | null;
  preferred_language: string;
  created_at: string;
  updated_at: string;
};

export const users = records<UserRow[]>((state) => {
  const joinedAt = new Map(accounts(state).map((account) => [account.id, account.createdAt]));
  return Object.values<Person>(people).flatMap(({ id, standing, name, language }) => {
    const createdAt = joinedAt.get(id);
    if (!standing || !createdAt) return [];
    const coach = findCoach(state, id);
    return {
      id,
      ...standing,
      display_name: name,
      avatar_url: (coach && portraitUrl(coach)) || null,
      preferred_language: language,
      created_at: createdAt,
      updated_at: createdAt,
    };
  });
});

export function findUser(state: State, id: unknown): UserRow | undefined {
  return users(state).find((user) => user.id === id);
}

/**
 * Creates the product's record of a new account, with the role that was chosen when registering.
 */
export function openUser(state: State, { id, createdAt, metadata }: Account, name: string): void {
  users(state).push({
    id,
    role: metadata.role === 'coach' ? 'coach' : 'student_parent',
    status: 'active',
    display_name: name,
    avatar_url: null,
    preferred_language: String(metadata.preferred_language ?? 'en'),
    created_at: createdAt,
    updated_at: createdAt,
  });
  if (metadata.role === 'coach') coaches(state).push(newCoach(id));
}
