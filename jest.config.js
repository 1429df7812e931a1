const preset = require('jest-expo/android/jest-preset');

const alias = { '^@/(.*)$': '<rootDir>/src/$1' };
const testRunner = '<rootDir>/config/jestRunner.js';
// These packages are published as ES modules only.
const MODULES = ['@noble'];

const app = {
  ...preset,
  displayName: 'app',
  testRunner,
  setupFiles: [...preset.setupFiles, '<rootDir>/src/testing/device.ts'],
  moduleNameMapper: { ...preset.moduleNameMapper, ...alias },
  testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}'],
  transformIgnorePatterns: preset.transformIgnorePatterns.map((pattern) =>
    pattern.replace('(?!(', `(?!(${MODULES.join('|')}|`),
  ),
};
// This is a global option, which Jest does not accept within a project.
delete app.watchPlugins;

const tools = {
  displayName: 'tools',
  testRunner,
  testEnvironment: 'node',
  moduleNameMapper: alias,
  testMatch: ['<rootDir>/{local-backend,config,scripts}/**/*.test.ts'],
  transformIgnorePatterns: [`/node_modules/(?!(${MODULES.join('|')})/)`],
};

module.exports = {
  projects: [app, tools],
  // The first test that renders a component is slow, because it compiles much of React Native.
  testTimeout: 30_000,
  // A worker keeps much of what its test files have loaded, and grows to 1 GB without a limit.
  workerIdleMemoryLimit: '300MB',
};
