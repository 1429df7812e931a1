import { parseUrl } from '@/domain/parseUrl';

/** A production build uses no other origin. */
export const PRODUCTION_CANONICAL_ORIGIN = 'https://tarnova.example';

export type DeploymentEnvironment = 'development' | 'preview' | 'production';

type ProductionContractCode =
  | 'RELEASE_ENVIRONMENT_INVALID'
  | 'APP_ORIGIN_INVALID'
  | 'APP_ORIGIN_NOT_HTTPS'
  | 'CANONICAL_ORIGIN_INVALID'
  | 'CANONICAL_ORIGIN_REQUIRED'
  | 'CANONICAL_ORIGIN_MISMATCH'
  | 'PRODUCTION_CANONICAL_ORIGIN_UNAPPROVED';

export class ProductionContractError extends Error {
  override readonly name = 'ProductionContractError';

  constructor(readonly code: ProductionContractCode) {
    super(code);
  }
}

/** Trims a setting; anything but a string counts as empty. */
export function settingText(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}

export function isDeploymentEnvironment(value: unknown): value is DeploymentEnvironment {
  return value === 'development' || value === 'preview' || value === 'production';
}

/** Parses an origin, which must be in canonical form except for one trailing slash. */
function readOrigin(value: unknown, failure: ProductionContractCode): URL {
  const text = settingText(value);
  const url = parseUrl(text);
  const isOrigin =
    url?.origin === text.replace(/\/$/, '') &&
    !url.username &&
    !url.password &&
    url.pathname === '/' &&
    !url.search &&
    !url.hash;
  if (!isOrigin) throw new ProductionContractError(failure);
  return url;
}

function isLoopback(host: string) {
  const name = host.toLowerCase().replace(/^\[|\]$/g, '');
  return (
    ['localhost', '0.0.0.0', '::1'].includes(name) || /^127\.\d{1,3}\.\d{1,3}\.\d{1,3}$/.test(name)
  );
}

/**
 * Checks the public origin against the rules of its environment: outside development it must use
 * https, be publicly reachable and equal the site's origin, and in production it must be the
 * product's own.
 */
export function validatePublicUrlContract(input: {
  environment: unknown;
  appOrigin: unknown;
  siteOrigin?: unknown;
}): Readonly<{ environment: DeploymentEnvironment; origin: string }> {
  const environment = settingText(input.environment);
  if (!isDeploymentEnvironment(environment)) {
    throw new ProductionContractError('RELEASE_ENVIRONMENT_INVALID');
  }
  const app = readOrigin(input.appOrigin, 'APP_ORIGIN_INVALID');
  const { origin } = app;

  if (environment === 'development') {
    if (!input.siteOrigin) return Object.freeze({ environment, origin });
  } else if (app.protocol !== 'https:' || isLoopback(app.hostname)) {
    throw new ProductionContractError('APP_ORIGIN_NOT_HTTPS');
  }

  const site = readOrigin(
    input.siteOrigin,
    environment === 'development' ? 'CANONICAL_ORIGIN_INVALID' : 'CANONICAL_ORIGIN_REQUIRED',
  );
  if (site.origin !== origin) throw new ProductionContractError('CANONICAL_ORIGIN_MISMATCH');
  if (environment === 'production' && origin !== PRODUCTION_CANONICAL_ORIGIN) {
    throw new ProductionContractError('PRODUCTION_CANONICAL_ORIGIN_UNAPPROVED');
  }
  return Object.freeze({ environment, origin });
}
