import { env } from './mobileEnv';
import { PRODUCTION_CANONICAL_ORIGIN } from './productionContract';

/**
 * The web site that this build links to. The local backend of a development build has no web site,
 * so that build links to the product's.
 */
export const SITE_ORIGIN =
  env.deploymentEnvironment === 'development'
    ? PRODUCTION_CANONICAL_ORIGIN
    : env.webBaseUrl.replace(/\/$/, '');
