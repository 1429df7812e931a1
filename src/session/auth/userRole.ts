/** What an account is in the app. A learner, or a parent who books for one, is "student_parent". */
export type UserRole = 'student_parent' | 'coach' | 'admin';

export function isUserRole(value: unknown): value is UserRole {
  return value === 'student_parent' || value === 'coach' || value === 'admin';
}
