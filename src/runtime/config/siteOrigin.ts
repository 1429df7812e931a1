import { env } from './mobileEnv';
import { PRODUCTION_CANONICAL_ORIGIN } from './productionContract';

/**
 * The web site whose links and downloads belong to this build. A developer's machine is no such
 * site: the local backend speaks in the name of the product's.
 */
export const SITE_ORIGIN =
  env.deploymentEnvironment === 'development'
    ? PRODUCTION_CANONICAL_ORIGIN
    : env.webBaseUrl.replace(/\/$/, '');
