/** The password of every sample account. */
export const SAMPLE_PASSWORD = 'powder-day';

/**
 * There are two levels of absence in an account's standing. The whole standing is null if the
 * product has no record of the account, as for unknown, while a record may exist whose role is
 * null, as for withoutRole. Code that reads the role has to handle both.
 */
export interface Person {
  /**
   * Must stay unique and stable: other sample data stores it as the owner, points entries build
   * their own ids from it, and the invite code is a hash of it, so a new id also changes the code
   * that the user hands out.
   */
  id: string;
  /**
   * Unique among the samples, unlike the phone, which is empty for several accounts and so cannot
   * identify one. The addresses end in .example, a domain reserved for examples.
   */
  email: string;
  /** Digits only, as the sign-in service stores numbers. */
  phone: string;
  name: string;
  /**
   * Uses the same order of languages as the three-part texts: English, simplified Chinese,
   * traditional Chinese.
   */
  language: 'en' | 'zh-CN' | 'zh-TW';
  /** The role and status; null for an account that has no record in the product. */
  standing: { role: string | null; status: string } | null;
  /** Describes the account in the list that is printed at the start. */
  note: string;
}

/**
 * Builds a new object on each call, so no two accounts share a standing. The role may be null,
 * which gives an active account without a role. A suspended account or a missing record cannot be
 * expressed this way, so inactive and unknown spell their standing out.
 */
const active = (role: string | null) => ({ role, status: 'active' });

/**
 * The satisfies clause checks each account but keeps the names of the keys, so a misspelled
 * people.learner fails to compile. Sample invitations and points refer to learner and coach by
 * these keys.
 */
export const people = {
  learner: {
    id: '11111111-0000-4000-8000-000000000001',
    email: 'learner@tarnova.example',
    phone: '819000000001',
    name: 'Mia Carter',
    language: 'en',
    standing: active('student_parent'),
    note: 'a learner',
  },
  secondLearner: {
    id: '11111111-0000-4000-8000-000000000002',
    email: 'learner2@tarnova.example',
    phone: '886900000002',
    name: '林郁婷',
    language: 'zh-TW',
    standing: active('student_parent'),
    note: 'another learner',
  },
  coach: {
    id: '22222222-0000-4000-8000-000000000001',
    email: 'coach@tarnova.example',
    phone: '819000000003',
    name: 'Kenji Mori',
    language: 'en',
    standing: active('coach'),
    note: 'a coach',
  },
  secondCoach: {
    id: '22222222-0000-4000-8000-000000000002',
    email: 'coach2@tarnova.example',
    phone: '8613900000004',
    name: '周明远',
    language: 'zh-CN',
    standing: active('coach'),
    note: 'another coach',
  },
  coachAbroad: {
    id: '22222222-0000-4000-8000-000000000026',
    email: 'coach3@tarnova.example',
    phone: '',
    name: 'Claire Fontaine',
    language: 'en',
    standing: active('coach'),
    note: 'a coach in Chamonix, paid in euros',
  },
  newCoach: {
    id: '22222222-0000-4000-8000-000000000101',
    email: 'newcoach@tarnova.example',
    phone: '',
    name: 'Noah Berg',
    language: 'en',
    standing: active('coach'),
    note: 'a coach who has not applied yet',
  },
  pendingCoach: {
    id: '22222222-0000-4000-8000-000000000102',
    email: 'pending@tarnova.example',
    phone: '',
    name: 'Lena Fischer',
    language: 'en',
    standing: active('coach'),
    note: 'a coach whose application is under review',
  },
  rejectedCoach: {
    id: '22222222-0000-4000-8000-000000000103',
    email: 'rejected@tarnova.example',
    phone: '',
    name: 'Marco Rossi',
    language: 'en',
    standing: active('coach'),
    note: 'a coach whose application was refused',
  },
  approvedCoach: {
    id: '22222222-0000-4000-8000-000000000104',
    email: 'approved@tarnova.example',
    phone: '',
    name: 'Yuna Seo',
    language: 'en',
    standing: active('coach'),
    note: 'an approved coach without prices, with a photo in review',
  },
  bannedCoach: {
    id: '22222222-0000-4000-8000-000000000105',
    email: 'banned@tarnova.example',
    phone: '',
    name: 'Boris Vale',
    language: 'en',
    standing: active('coach'),
    note: 'a coach whose workspace is closed',
  },
  admin: {
    id: '33333333-0000-4000-8000-000000000001',
    email: 'admin@tarnova.example',
    phone: '',
    name: 'Ana Ruiz',
    language: 'en',
    standing: active('admin'),
    note: 'an administrator',
  },
  inactive: {
    id: '44444444-0000-4000-8000-000000000001',
    email: 'inactive@tarnova.example',
    phone: '',
    name: 'Ivo Lang',
    language: 'en',
    standing: { role: 'student_parent', status: 'suspended' },
    note: 'a suspended account: no way in',
  },
  withoutRole: {
    id: '44444444-0000-4000-8000-000000000002',
    email: 'norole@tarnova.example',
    phone: '',
    name: 'Nora Weiss',
    language: 'en',
    standing: active(null),
    note: 'an account without a role: no way in',
  },
  unknown: {
    id: '44444444-0000-4000-8000-000000000003',
    email: 'unknown@tarnova.example',
    phone: '',
    name: 'Uma Novak',
    language: 'en',
    standing: null,
    note: 'signs in, but the product has no record of it: no way in',
  },
} satisfies Record<string, Person>;
