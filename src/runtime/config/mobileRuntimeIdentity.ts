/*
 * Decides whether the app may run with its settings. The native record passes through three
 * stages: its shape is checked, then whether its values fit its environment, and last whether the
 * compiled settings equal it. The first failed check throws, so a caller gets either a complete,
 * frozen result or none. Values stay `unknown` until a check has narrowed them or `agreed` has
 * returned them as text.
 */
import {
  type DeploymentEnvironment,
  isDeploymentEnvironment,
  settingText,
  validatePublicUrlContract,
} from './productionContract';

/** The settings that were compiled into the app's code, unvalidated. */
export type CompiledSettings = Readonly<
  Record<
    | 'deploymentEnvironment'
    | 'supabaseUrl'
    | 'supabaseAnonKey'
    | 'webBaseUrl'
    | 'stripeMode'
    | 'stripeAccountId'
    | 'stripePublishableKey'
    | 'buildProjectId'
    | 'buildOwner'
    | 'buildSlug'
    | 'buildProfile'
    | 'pushProjectId'
    | 'pushAndroidAppId'
    | 'pushIosAppId',
    string | undefined
  >
>;

/** The services that this build uses, confirmed by both copies of its settings. */
interface MobileRuntimeIdentity {
  readonly environment: DeploymentEnvironment;
  /**
   * Like the digest, it exists only in the native record. Its form is checked, but there is no
   * compiled copy to compare it with.
   */
  readonly matrixId: string;
  readonly matrixDigest: string;
  readonly resources: {
    readonly web: { readonly origin: string };
    readonly supabase: {
      readonly url: string;
      /**
       * Stays `unknown` because only the presence of the key is checked. Narrow it before use.
       */
      readonly projectRef: unknown;
      readonly anonKey: string;
    };
    readonly stripe: {
      readonly mode: string;
      readonly accountId: string;
      readonly publishableKey: string;
    };
    readonly build: {
      readonly buildProjectId: string;
      readonly owner: string;
      readonly slug: string;
      readonly buildProfile: string;
    };
    readonly push: {
      readonly projectId: string;
      readonly androidAppId: string;
      /**
       * Empty when the native record names no iOS application, even if the compiled settings do.
       */
      readonly iosAppId: string;
    };
  };
}

/**
 * The `asserts` type narrows the checked value for the code after the call, so `readRecord` can
 * return `environment` and the matrix fields with their types and without casts.
 */
function requireAttested(condition: boolean): asserts condition {
  if (!condition) throw new Error('RESOURCE_MOBILE_ATTESTATION_INVALID');
}

/** Requires the value to be a record with exactly these keys. */
function exactly<Key extends string>(value: unknown, ...keys: Key[]): Record<Key, unknown> {
  requireAttested(hasExactly(value, keys));
  return value;
}

/**
 * An equal number of keys, with each expected one present, leaves no room for an unknown key. For
 * `web`, an added `path` makes two keys instead of one; for `push`, a missing `iosAppId` leaves
 * two instead of three. The expected keys must therefore be distinct.
 */
function hasExactly<Key extends string>(
  value: unknown,
  keys: Key[],
): value is Record<Key, unknown> {
  return (
    typeof value === 'object' &&
    value !== null &&
    !Array.isArray(value) &&
    Object.keys(value).length === keys.length &&
    keys.every((key) => Object.hasOwn(value, key))
  );
}

/**
 * Checks the keys of every group but not the values inside the groups, which the later stages have
 * to check. A new key in the native record must be added here too, or every build that has it is
 * refused.
 */
function readRecord(value: unknown) {
  const record = exactly(value, 'version', 'environment', 'matrixId', 'matrixDigest', 'resources');
  const resources = exactly(record.resources, 'web', 'supabase', 'stripe', 'build', 'push');
  const { version, environment, matrixId, matrixDigest } = record;
  // Both comparisons are exact: the text '1' is not version 1, and ' production' with its space is
  // refused, although the compiled setting may have spaces around it.
  requireAttested(version === 1 && isDeploymentEnvironment(environment));
  // Allows 3 to 128 characters, the first a letter or digit, so 'ab' is too short.
  requireAttested(
    typeof matrixId === 'string' && /^[A-Za-z0-9][A-Za-z0-9._:-]{2,127}$/.test(matrixId),
  );
  requireAttested(typeof matrixDigest === 'string' && /^[0-9a-f]{64}$/.test(matrixDigest));
  return {
    environment,
    matrixId,
    matrixDigest,
    web: exactly(resources.web, 'origin'),
    supabase: exactly(resources.supabase, 'url', 'projectRef', 'anonKey'),
    stripe: exactly(resources.stripe, 'mode', 'accountId', 'publishableKey'),
    build: exactly(resources.build, 'buildProjectId', 'owner', 'slug', 'buildProfile'),
    push: exactly(resources.push, 'projectId', 'androidAppId', 'iosAppId'),
  };
}

/**
 * Reads the native build's record of its settings, and checks that they fit its environment: a
 * release uses the right payment mode, no secret payment key and only encrypted connections.
 */
export function readRuntimeRecord(nativeRecord: unknown) {
  const record = readRecord(nativeRecord);
  const { environment, web, supabase, stripe } = record;
  // Every environment except production must use test payments. From here on the mode is known to
  // be 'live' or 'test', which the next check relies on.
  requireAttested(stripe.mode === (environment === 'production' ? 'live' : 'test'));
  // In live mode the key must start with `pk_live_`. This refuses a secret key, and also a
  // publishable key of the other mode.
  requireAttested(settingText(stripe.publishableKey).startsWith(`pk_${stripe.mode}_`));
  // Throws its own codes, and runs before any compiled setting is compared, so a bad origin is
  // reported ahead of a disagreement.
  validatePublicUrlContract({ environment, appOrigin: web.origin, siteOrigin: web.origin });
  requireAttested(
    environment === 'development' || settingText(supabase.url).startsWith('https://'),
  );
  return record;
}

/** Requires a compiled setting and its copy in the native record to be equal, and returns it. */
function agreed(setting: string | undefined, recorded: unknown): string {
  // The first condition refuses a setting that is undefined or empty, which could otherwise agree
  // with an empty value in the record.
  requireAttested(Boolean(setting) && settingText(setting) === settingText(recorded));
  return settingText(setting);
}

/**
 * Compares the compiled settings with the native build's record of them, so that an app whose
 * code and shell were built for different resources never starts.
 */
export function validateMobileRuntimeIdentity(
  settings: CompiledSettings,
  nativeRecord: unknown,
): MobileRuntimeIdentity {
  const record = readRuntimeRecord(nativeRecord);
  const { web, supabase, stripe, build, push } = record;
  // Only the comparison matters here. The result uses the record's value, which already has the
  // narrower type.
  agreed(settings.deploymentEnvironment, record.environment);
  const origin = agreed(settings.webBaseUrl, web.origin);

  // `Object.freeze` is shallow, so each group is frozen separately. The remaining comparisons run
  // while this object is being built, and one that throws leaves no partial result. A new compiled
  // setting needs its own `agreed` call here, or its two copies could differ unnoticed.
  return Object.freeze({
    environment: record.environment,
    matrixId: record.matrixId,
    matrixDigest: record.matrixDigest,
    resources: Object.freeze({
      web: Object.freeze({ origin }),
      supabase: Object.freeze({
        url: agreed(settings.supabaseUrl, supabase.url),
        projectRef: supabase.projectRef,
        anonKey: agreed(settings.supabaseAnonKey, supabase.anonKey),
      }),
      stripe: Object.freeze({
        mode: agreed(settings.stripeMode, stripe.mode),
        accountId: agreed(settings.stripeAccountId, stripe.accountId),
        publishableKey: agreed(settings.stripePublishableKey, stripe.publishableKey),
      }),
      build: Object.freeze({
        buildProjectId: agreed(settings.buildProjectId, build.buildProjectId),
        owner: agreed(settings.buildOwner, build.owner),
        slug: agreed(settings.buildSlug, build.slug),
        buildProfile: agreed(settings.buildProfile, build.buildProfile),
      }),
      push: Object.freeze({
        projectId: agreed(settings.pushProjectId, push.projectId),
        androidAppId: agreed(settings.pushAndroidAppId, push.androidAppId),
        iosAppId: settingText(push.iosAppId) ? agreed(settings.pushIosAppId, push.iosAppId) : '',
      }),
    }),
  });
}
