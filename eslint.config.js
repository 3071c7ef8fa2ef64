import js from '@eslint/js';
import tseslint from 'typescript-eslint';
import importX from 'eslint-plugin-import-x';
import { createTypeScriptImportResolver } from 'eslint-import-resolver-typescript';
import { readdirSync } from 'node:fs';

/**
 * Who may import whom. A folder may always import itself; everything else in the house is closed to it
 * unless it stands here. The table is the one of docs/architecture.md.
 */
const mayImport = {
  'src/model': [],
  'src/catalogue': ['src/model'],
  'src/look': [],
  'src/bridge': ['src/model'],
  'src/backend': ['src/model', 'src/catalogue'],
  'src/engine/core': [],
  'src/engine/render': ['src/engine/core'],
  'src/game': ['src/engine/core', 'src/model'],
  'src/world': [
    'src/look',
    'src/engine',
    'src/game',
    'src/model',
    'src/catalogue',
    'src/bridge',
    'src/backend',
  ],
  'src/shell': ['src/look', 'src/model', 'src/catalogue', 'src/bridge', 'src/backend'],
  'src/pages': ['src/look', 'src/model', 'src/catalogue', 'src/bridge', 'src/backend'],
  'src/workers': ['src/backend', 'src/catalogue', 'src/model'],
  server: ['src/model', 'src/catalogue', 'src/game', 'src/engine/core'],
};

/** The backend's SDK ends here: everything else in the browser reads, watches and saves through the stores. */
const mayUseSdk = ['src/backend/**', 'src/workers/**'];

/** These find out how wrong the device's clock is, or compare two moments of this device that pages keep for each other. */
const mayAskDevice = [
  'src/model/time-now.ts',
  'src/backend/{set-clock,plain-documents,roulette-table,silent-line,wishes}.ts',
  'src/bridge/room-ahead.ts',
];
const askTime =
  'People’s clocks are wrong. Ask `timeNow()`, or `performance.now()` for how long something takes on one page.';
const deviceClock = { object: 'Date', property: 'now', message: askTime };

const plainReload = {
  object: 'location',
  property: 'reload',
  message:
    'While the server is away nothing would be left of the page: use reload of src/backend/server-back.ts.',
};

const rooms = ['src', 'server', 'tools', 'e2e'];
const zones = Object.entries(mayImport).map(([target, allowed]) => ({
  target: `./${target}`,
  from: rooms.map((room) => `./${room}`),
  except: [target, ...allowed].map((folder) => `../${folder}`),
  message: `${target} may import only ${[...allowed, 'itself'].join(', ')}.`,
}));

/** `except` is relative to `from`, so each zone is spelled out for each top folder. */
const restricted = zones.flatMap(({ target, except, message }) =>
  rooms.map((room) => ({
    target,
    from: `./${room}`,
    except: except
      .map((path) => path.slice(3))
      .filter((path) => path === room || path.startsWith(`${room}/`))
      .map((path) => (path === room ? '.' : `./${path.slice(room.length + 1)}`)),
    message,
  })),
);

/**
 * Inside the shell imports run one way, too: each of these may import itself and those before it. Every other folder is
 * a feature: it may import all of these, but no other feature. `app` puts everything together.
 */
const shellLayers = [['kit', 'texts'], ['services'], ['site'], ['host']];
const shellFolders = readdirSync('src/shell', { withFileTypes: true })
  .filter((entry) => entry.isDirectory())
  .map(({ name }) => name);
const shellZone = (target, allowed) => ({
  target: `./src/shell/${target}`,
  from: './src/shell',
  except: [target, ...allowed].map((folder) => `./${folder}`),
  message: `In the shell, ${target} may import only ${[...allowed, 'itself'].join(', ')}.`,
});
const shellRestricted = shellFolders
  .filter((folder) => folder !== 'app')
  .map((folder) => {
    const layer = shellLayers.findIndex((names) => names.includes(folder));
    const below = shellLayers.slice(0, layer < 0 ? undefined : layer + 1).flat();
    return shellZone(
      folder,
      below.filter((name) => name !== folder),
    );
  });
/** It answers to the names that are promised to others. Of ours nobody asks for them: a page's `backend` has the stores alone. */
const promised = shellFolders
  .filter((folder) => folder !== 'services')
  .map((folder) => ({
    target: `./src/shell/${folder}`,
    from: './src/shell/services/company.service.ts',
    message: 'Ask the stores of `page.backend`, or a function of src/backend/records.',
  }));
/** Functions and the rooms' game server run hosted too: they know the stores by server/contracts.ts alone. */
const stores = ['./server/functions', './server/rooms'].flatMap((target) =>
  [
    { from: './server/documents' },
    { from: './server/realtime' },
    { from: './server/store' },
    { from: './server/accounts', except: ['./sign-in-guard.ts'] },
    { from: './server/files', except: ['./names.ts', './multipart.ts'] },
  ].map((zone) => ({ ...zone, target, message: 'Reach the stores through server/contracts.ts.' })),
);

export default tseslint.config(
  { ignores: ['dist/**', 'data/**', 'node_modules/**', '.angular/**', 'assets/**'] },
  js.configs.recommended,
  ...tseslint.configs.recommended,
  {
    files: ['**/*.ts'],
    plugins: { 'import-x': importX },
    settings: { 'import-x/resolver-next': [createTypeScriptImportResolver({ project: 'tsconfig.json' })] },
    rules: {
      'import-x/no-restricted-paths': [
        'error',
        { zones: [...restricted, ...shellRestricted, ...promised, ...stores] },
      ],
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      '@typescript-eslint/consistent-type-imports': 'off',
      'no-console': 'off',
    },
  },
  {
    files: ['src/**/*.ts'],
    ignores: mayUseSdk,
    rules: {
      '@typescript-eslint/no-restricted-imports': [
        'error',
        {
          patterns: [
            {
              regex: '^(firebase|@firebase)(/|$)',
              message: `Only ${mayUseSdk.join(' and ')} may use the SDK: ask the stores of src/backend/stores.`,
            },
          ],
        },
      ],
    },
  },
  {
    files: ['src/**/*.ts'],
    rules: {
      'no-restricted-properties': ['error', deviceClock, plainReload],
      'no-restricted-syntax': [
        'error',
        { selector: "NewExpression[callee.name='Date'][arguments.length=0]", message: askTime },
      ],
    },
  },
  {
    files: ['src/**/*.test.ts', ...mayAskDevice],
    rules: { 'no-restricted-properties': ['error', plainReload], 'no-restricted-syntax': 'off' },
  },
  {
    files: ['src/backend/server-back.ts'],
    rules: { 'no-restricted-properties': ['error', deviceClock] },
  },
  {
    files: ['src/**/*.ts'],
    ignores: ['src/backend/storage.ts', '**/*.test.ts', '**/testing.ts'],
    rules: {
      'no-restricted-globals': [
        'error',
        ...['localStorage', 'sessionStorage'].map((name) => ({
          name,
          message: 'Browsers may refuse it: use src/backend/storage.ts.',
        })),
      ],
    },
  },
  {
    files: ['**/*.ts'],
    ignores: ['server/hosted/**'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            { regex: '^firebase-admin(/|$)', message: 'Only server/hosted speaks with the hosted backend.' },
          ],
        },
      ],
    },
  },
  {
    files: ['src/shell/public/*.js', 'server/standins/scripts/*.js'],
    languageOptions: {
      globals: {
        document: 'readonly',
        fetch: 'readonly',
        location: 'readonly',
        matchMedia: 'readonly',
        window: 'readonly',
      },
    },
  },
  {
    files: ['**/*.mjs', '*.js'],
    languageOptions: {
      globals: {
        process: 'readonly',
        Buffer: 'readonly',
        console: 'readonly',
        URL: 'readonly',
        setTimeout: 'readonly',
        clearTimeout: 'readonly',
        fetch: 'readonly',
      },
    },
  },
);
