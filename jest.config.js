const { transformIgnorePatterns, ...preset } = require('jest-expo/android/jest-preset');

// These packages are published as ES modules only.
const MODULES = ['@noble'];

module.exports = {
  ...preset,
  setupFiles: [...preset.setupFiles, '<rootDir>/src/testing/device.ts'],
  moduleNameMapper: { ...preset.moduleNameMapper, '^@/(.*)$': '<rootDir>/src/$1' },
  testMatch: ['<rootDir>/{src,local-backend,config,scripts}/**/*.test.{ts,tsx}'],
  transformIgnorePatterns: transformIgnorePatterns.map((pattern) =>
    pattern.replace('(?!(', `(?!(${MODULES.join('|')}|`),
  ),
};
