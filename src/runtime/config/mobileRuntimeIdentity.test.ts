/*
 * Each test takes a build whose two copies of the settings agree, changes one copy or both, and
 * validates the result. `productionBuild` makes new objects on every call, so a change never
 * reaches the next case. Refusals are told apart by their message: problems with the public origin
 * have their own codes, which also makes the order of the checks visible.
 */
import { type CompiledSettings, validateMobileRuntimeIdentity } from './mobileRuntimeIdentity';

/**
 * Shared by many checks, so a case that expects it proves the refusal but not which check made it.
 * For that reason a case should break as little as possible.
 */
const REFUSED = 'RESOURCE_MOBILE_ATTESTATION_INVALID';

/** The settings of a production build, and its native part's record of them. */
function productionBuild() {
  const settings: Record<keyof CompiledSettings, string | undefined> = {
    deploymentEnvironment: 'production',
    supabaseUrl: 'https://project.backend.example',
    supabaseAnonKey: 'public-key',
    webBaseUrl: 'https://tarnova.example',
    stripeMode: 'live',
    stripeAccountId: 'acct_1',
    stripePublishableKey: 'pk_live_1',
    buildProjectId: '0a1b',
    buildOwner: 'owner',
    buildSlug: 'slug',
    buildProfile: 'production',
    pushProjectId: 'push',
    pushAndroidAppId: 'android',
    pushIosAppId: undefined,
  };
  // The casts to `unknown` let a case store a value of another type, such as the version as text.
  const record = {
    version: 1 as unknown,
    environment: 'production',
    matrixId: 'tarnova-production:1',
    matrixDigest: 'a1'.repeat(32),
    resources: {
      web: { origin: 'https://tarnova.example' },
      supabase: {
        url: 'https://project.backend.example',
        projectRef: 'any' as unknown,
        anonKey: 'public-key',
      },
      stripe: { mode: 'live', accountId: 'acct_1', publishableKey: 'pk_live_1' },
      build: {
        buildProjectId: '0a1b',
        owner: 'owner',
        slug: 'slug',
        buildProfile: 'production',
      },
      push: { projectId: 'push', androidAppId: 'android', iosAppId: '' },
    },
  };
  return { settings, record };
}

type Build = ReturnType<typeof productionBuild>;

/**
 * The result of `change` is ignored, so a case can be a single assignment.
 */
function validate(change: (build: Build) => unknown) {
  const build = productionBuild();
  change(build);
  return validateMobileRuntimeIdentity(build.settings, build.record);
}

test('returns the settings that both copies agree on, trimmed', () => {
  // The two origins have their spaces in different places and agree once trimmed. The slash at the
  // end is kept, because both copies have it.
  const identity = validate(({ settings, record }) => {
    settings.deploymentEnvironment = ' production ';
    settings.webBaseUrl = ' https://tarnova.example/';
    record.resources.web.origin = 'https://tarnova.example/ ';
    record.resources.supabase.projectRef = 7;
  });
  // Apart from `version`, the whole record is expected back, including a `projectRef` that is a
  // number: its type is not checked.
  const { version: _, ...expected } = productionBuild().record;
  expected.resources.web.origin = 'https://tarnova.example/';
  expected.resources.supabase.projectRef = 7;
  expect(identity).toEqual(expected);
  expect(Object.isFrozen(identity.resources.push)).toBe(true);
});

test('compares the iOS application id only when the record has one', () => {
  const recorded = ({ record }: Build) => (record.resources.push.iosAppId = 'ios');
  // The record names an iOS application but the compiled setting is undefined, so the two copies
  // disagree.
  expect(() => validate(recorded)).toThrow(REFUSED);
  const identity = validate((build) => {
    recorded(build);
    build.settings.pushIosAppId = 'ios';
  });
  expect(identity.resources.push.iosAppId).toBe('ios');
  // The other way round is accepted: an empty id in the record skips the comparison, and the
  // result is empty although the setting is 'ios'.
  expect(validate(({ settings }) => (settings.pushIosAppId = 'ios')).resources.push.iosAppId).toBe(
    '',
  );
});

// `mobileEnv` passes undefined when the app's configuration carries no record, which must stop the
// start as well.
test('refuses a build without a native record', () => {
  expect(() => validateMobileRuntimeIdentity(productionBuild().settings, undefined)).toThrow(
    REFUSED,
  );
});

test.each<[string, (build: Build) => unknown]>([
  ['an unknown group', ({ record }) => Object.assign(record.resources, { extra: {} })],
  ['an unknown key', ({ record }) => Object.assign(record.resources.web, { path: '/' })],
  ['a missing key', ({ record }) => Reflect.deleteProperty(record.resources.push, 'iosAppId')],
  ['a list in place of a group', ({ record }) => Object.assign(record.resources, { web: [] })],
  ['an unknown version', ({ record }) => (record.version = 2)],
  ['the version as text', ({ record }) => (record.version = '1')],
  ['a space in the environment', ({ record }) => (record.environment = ' production')],
  ['a short matrix id', ({ record }) => (record.matrixId = 'ab')],
  ['a digest in upper case', ({ record }) => (record.matrixDigest = 'A1'.repeat(32))],
  ['another environment', ({ settings }) => (settings.deploymentEnvironment = 'preview')],
  ['another origin', ({ settings }) => (settings.webBaseUrl = 'https://other.example')],
  ['another backend key', ({ settings }) => (settings.supabaseAnonKey = 'other')],
  [
    'a setting that is empty in both copies',
    ({ settings, record }) => {
      // Two empty texts are equal, so a comparison alone would accept them. `agreed` refuses an
      // empty setting first.
      settings.buildOwner = '';
      record.resources.build.owner = '';
    },
  ],
  [
    'test payments in production',
    ({ settings, record }) => {
      // Both copies agree here too. The refusal comes from the rule that ties the payment mode to
      // the environment.
      settings.stripeMode = 'test';
      record.resources.stripe.mode = 'test';
    },
  ],
])('refuses %s', (_case, change) => {
  expect(() => validate(change)).toThrow(REFUSED);
});

test('reports an invalid public origin before it compares the later settings', () => {
  const moveTo = (origin: string) => (build: Build) => {
    build.settings.webBaseUrl = origin;
    build.record.resources.web.origin = origin;
    // The different slug would be refused with the general code. Seeing the origin's own code
    // instead proves that the origin was checked first.
    build.settings.buildSlug = 'other';
  };
  expect(() => validate(moveTo('https://other.example'))).toThrow(
    'PRODUCTION_CANONICAL_ORIGIN_UNAPPROVED',
  );
  expect(() => validate(moveTo('https://tarnova.example/app'))).toThrow('APP_ORIGIN_INVALID');
  // With a valid origin the check gets as far as the slug, which shows that the slug would have
  // failed in the two cases above as well.
  expect(() => validate(moveTo('https://tarnova.example'))).toThrow(REFUSED);
});
