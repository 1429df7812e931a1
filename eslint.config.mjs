import { defineConfig } from 'eslint/config';
import expo from 'eslint-config-expo/flat.js';
import globals from 'globals';

import tarnova from './config/lintLayers.js';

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

/** Node, packages, the app's layers, the own feature; each of them by the alphabet. */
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
    },
  },
  {
    // Playwright reads from the first parameter which fixtures a function needs, also when none.
    files: ['e2e/**/*.ts'],
    rules: { 'no-empty-pattern': ['error', { allowObjectPatternsAsParameters: true }] },
  },
  {
    files: ['src/**/*.{ts,tsx}'],
    plugins: { tarnova },
    rules: {
      'import/no-cycle': ['error', { ignoreExternal: true }],
      'no-console': 'error',
      'react/no-array-index-key': 'off',
      'tarnova/layers': 'error',
    },
  },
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
              message: 'Use the component of src/ui that stands for it.',
            },
          ],
        },
      ],
    },
  },
]);
