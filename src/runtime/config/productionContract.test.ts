import {
  PRODUCTION_CANONICAL_ORIGIN as PRODUCT,
  ProductionContractError,
  validatePublicUrlContract,
} from './productionContract';

const LOCAL = 'http://localhost:4317';
const STAGING = 'https://staging.tarnova.example:8443';

test.each([
  ['development', LOCAL, undefined, LOCAL],
  ['development', `${LOCAL}/`, '', LOCAL],
  ['development', LOCAL, LOCAL, LOCAL],
  [' preview ', ` ${STAGING}/ `, STAGING, STAGING],
  ['production', PRODUCT, `${PRODUCT}/`, PRODUCT],
])('in "%s" accepts %s with the site at %s', (environment, appOrigin, siteOrigin, origin) => {
  const result = validatePublicUrlContract({ environment, appOrigin, siteOrigin });
  expect(result).toEqual({ environment: environment.trim(), origin });
  expect(Object.isFrozen(result)).toBe(true);
});

test.each([
  ['staging', STAGING, STAGING, 'RELEASE_ENVIRONMENT_INVALID'],
  ['development', undefined, undefined, 'APP_ORIGIN_INVALID'],
  ['development', `${LOCAL}//`, undefined, 'APP_ORIGIN_INVALID'],
  ['development', `${LOCAL}/app`, undefined, 'APP_ORIGIN_INVALID'],
  ['development', `${LOCAL}/?a`, undefined, 'APP_ORIGIN_INVALID'],
  ['development', `${LOCAL}/#`, undefined, 'APP_ORIGIN_INVALID'],
  ['development', 'https://me:secret@tarnova.example', undefined, 'APP_ORIGIN_INVALID'],
  ['development', 'https://tarnova.example:443', undefined, 'APP_ORIGIN_INVALID'],
  ['development', 'https://Tarnova.example', undefined, 'APP_ORIGIN_INVALID'],
  ['development', 'tarnova://', undefined, 'APP_ORIGIN_INVALID'],
  ['development', LOCAL, 'localhost', 'CANONICAL_ORIGIN_INVALID'],
  ['development', LOCAL, STAGING, 'CANONICAL_ORIGIN_MISMATCH'],
  ['preview', LOCAL, LOCAL, 'APP_ORIGIN_NOT_HTTPS'],
  ['preview', 'https://localhost', undefined, 'APP_ORIGIN_NOT_HTTPS'],
  ['preview', 'https://127.0.0.1', undefined, 'APP_ORIGIN_NOT_HTTPS'],
  ['preview', 'https://[::1]', undefined, 'APP_ORIGIN_NOT_HTTPS'],
  ['preview', STAGING, undefined, 'CANONICAL_ORIGIN_REQUIRED'],
  ['preview', STAGING, PRODUCT, 'CANONICAL_ORIGIN_MISMATCH'],
  ['production', STAGING, STAGING, 'PRODUCTION_CANONICAL_ORIGIN_UNAPPROVED'],
])('in "%s" refuses %s with the site at %s: %s', (environment, appOrigin, siteOrigin, code) => {
  const validate = () => validatePublicUrlContract({ environment, appOrigin, siteOrigin });
  expect(validate).toThrow(ProductionContractError);
  expect(validate).toThrow(expect.objectContaining({ code, message: code }));
});
