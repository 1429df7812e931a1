import { defineConfig } from 'eslint/config';
import expo from 'eslint-config-expo/flat.js';
import globals from 'globals';

import noCycle from './config/importCycles.js';
import backendLayers from './config/lintBackendLayers.js';
import layers from './config/lintLayers.js';
import phoneEngine from './config/lintPhoneEngine.js';

const tarnova = { rules: { layers, 'backend-layers': backendLayers, 'no-cycle': noCycle } };

const OWN_COMPONENTS = [
  'ActivityIndicator',
  'Alert',
  'Button',
  'Modal',
  'Pressable',
  'RefreshControl',
  'Text',
  'TextInput',
  'TouchableHighlight',
  'TouchableOpacity',
  'TouchableWithoutFeedback',
];

/**
 * Import groups: Node and packages, the app's layers, then the feature's own files; each sorted
 * alphabetically.
 */
const IMPORT_ORDER = {
  groups: ['builtin', 'external', 'internal', ['parent', 'sibling', 'index']],
  pathGroups: [{ pattern: './**', group: 'sibling', position: 'after' }],
  distinctGroup: false,
  alphabetize: { order: 'asc', caseInsensitive: true },
  'newlines-between': 'always',
};

export default defineConfig([
  { ignores: ['dist/', '.expo/', '.cache/', 'android/', 'test-results/', '**/*.json'] },
  expo,
  {
    files: ['*.js', 'config/**/*.js', 'scripts/**/*.{js,mjs}'],
    languageOptions: { globals: globals.node },
  },
  {
    files: ['**/*.{ts,tsx}'],
    languageOptions: { parserOptions: { projectService: true } },
    plugins: { tarnova },
    settings: { 'import/internal-regex': '^@/' },
    rules: {
      '@typescript-eslint/await-thenable': 'error',
      '@typescript-eslint/consistent-type-imports': 'error',
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-floating-promises': 'error',
      '@typescript-eslint/no-misused-promises': 'error',
      '@typescript-eslint/no-non-null-assertion': 'error',
      '@typescript-eslint/switch-exhaustiveness-check': [
        'error',
        { considerDefaultExhaustiveForUnions: true },
      ],
      'import/order': ['error', IMPORT_ORDER],
      'tarnova/no-cycle': 'error',
      // The type check covers these, and these rules would parse every imported file again.
      'import/default': 'off',
      'import/export': 'off',
      'import/named': 'off',
      'import/namespace': 'off',
      'import/no-named-as-default': 'off',
      'import/no-named-as-default-member': 'off',
      'import/no-unresolved': 'off',
    },
  },
  { files: ['local-backend/**/*.ts'], rules: { 'tarnova/backend-layers': 'error' } },
  {
    // Playwright reads the needed fixtures from the first parameter, so a test without fixtures
    // starts with an empty pattern.
    files: ['e2e/**/*.ts'],
    rules: { 'no-empty-pattern': ['error', { allowObjectPatternsAsParameters: true }] },
  },
  {
    files: ['src/**/*.{ts,tsx}'],
    rules: {
      'no-console': 'error',
      'react/no-array-index-key': 'off',
      'tarnova/layers': 'error',
    },
  },
  phoneEngine,
  {
    files: ['src/**/*.tsx'],
    ignores: ['src/ui/**', '**/*.test.tsx'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          paths: [
            {
              name: 'react-native',
              importNames: OWN_COMPONENTS,
              message: 'Use the component in src/ui that replaces it.',
            },
          ],
        },
      ],
    },
  },
]);
