import js from '@eslint/js';
import angular from 'angular-eslint';
import { defineConfig, globalIgnores } from 'eslint/config';
import tseslint from 'typescript-eslint';

/** The rooms of src/app, lowest first: a room may call its own kind and what stands before it. */
const ROOMS = [
  ['models', 'device'],
  ['navigation'],
  ['auth'],
  ['providers'],
  ['lists', 'components', 'directives', 'pipes'],
  ['forms'],
  ['pages'],
];

const PHONE_PLUGINS = {
  regex: '^@(capacitor|capacitor-community|capawesome|capgo|aparajita)/|^capacitor-|cordova',
  message: 'Only src/app/device knows the phone: call its services.',
};

const CONTROLLERS = {
  regex: '^@ionic/',
  importNamePattern: '(Controller|^IonNav)$',
  message: 'Only src/app/navigation opens pages, dialogs and messages: call its services.',
};

const CONTROL_WRAPPERS = {
  regex:
    '^@ionic/angular/ion-(checkbox|datetime|input|nav|radio|range|search|segment$|select$|textarea|toggle)',
  message: 'Its code reaches every start: define the plain element, as forms/field-rows.ts does.',
};

const OTHER_PAGES = {
  regex: `^(\\.\\./)+(?!\\.\\.|(${ROOMS.flat().join('|')})/)[^/]+/`,
  message: 'A page opens another page by its name.',
};

const ROWS_FIRST = {
  selector:
    'Element[name=/^(paged-rows|pick-list|line-list)$/] > :matches(IfBlock, ForLoopBlock) ~ Template',
  message:
    'The list takes the first template for its rows, and a block is one: write it behind theirs.',
};

const ONE_CLOCK = {
  selector: 'NewExpression[callee.name=Date][arguments.length=0]',
  message: 'The servers have one clock, which tests set: ask now() of dev-server/time.ts.',
};

/** @param {string} room */
function callsGoOneWay(room) {
  const above = ROOMS.slice(ROOMS.findIndex((rooms) => rooms.includes(room)) + 1).flat();
  const patterns = [
    room !== 'device' && PHONE_PLUGINS,
    room !== 'navigation' && CONTROLLERS,
    CONTROL_WRAPPERS,
    room === 'pages' && OTHER_PAGES,
    above.length && {
      regex: `^\\..*/(${above.join('|')})/`,
      message: `Calls go one way: "${room}" knows nothing of what is built on it.`,
    },
  ];
  return {
    files: [`src/app/${room}/**/*.ts`],
    ignores: ['**/*.spec.ts'],
    rules: { 'no-restricted-imports': ['error', { patterns: patterns.filter(Boolean) }] },
  };
}

export default defineConfig(
  globalIgnores(['dist/', 'out-tsc/', '.angular/', 'test-results/', 'phone/']),
  js.configs.recommended,
  tseslint.configs.recommended,
  {
    rules: {
      // TypeScript knows better.
      'no-undef': 'off',
      '@typescript-eslint/no-unused-vars': [
        'error',
        { argsIgnorePattern: '^_', ignoreRestSiblings: true },
      ],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
  },
  {
    files: ['src/app/**/*.ts'],
    languageOptions: { parserOptions: { projectService: true } },
    rules: { '@typescript-eslint/no-floating-promises': 'error' },
  },
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended],
    rules: { 'no-restricted-syntax': ['error', ROWS_FIRST] },
  },
  { files: ['dev-server/**/*.ts'], rules: { 'no-restricted-syntax': ['error', ONE_CLOCK] } },
  ...ROOMS.flat().map(callsGoOneWay),
);
