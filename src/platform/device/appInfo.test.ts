/*
 * Gives the build's manifest and `expoConfig` different settings, so the result shows which of the
 * two `appConfigExtra` read.
 */
import { appConfigExtra } from './appInfo';

jest.mock('expo', () => ({
  requireOptionalNativeModule: () => ({ manifest: '{"extra":{"from":"the installed build"}}' }),
}));
jest.mock('expo-constants', () => ({ expoConfig: { extra: { from: 'a downloaded update' } } }));

test('the installed settings are read from the build, not from a downloaded update', () => {
  expect(appConfigExtra()).toEqual({ from: 'the installed build' });
});
