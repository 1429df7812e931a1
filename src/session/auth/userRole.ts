/** The role of an account. "student_parent" is a learner, or a parent who books for one. */
export type UserRole = 'student_parent' | 'coach' | 'admin';

export function isUserRole(value: unknown): value is UserRole {
  return value === 'student_parent' || value === 'coach' || value === 'admin';
}
