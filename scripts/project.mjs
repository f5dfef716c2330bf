import { spawn } from 'node:child_process';
import { mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:net';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { brotliCompressSync } from 'node:zlib';

// Every command runs in the project's folder, wherever it was called.
process.chdir(fileURLToPath(new URL('..', import.meta.url)));

/** The programs of the project and its packages, run by this same Node.js on every system. */
const PROGRAMS = {
  build: 'scripts/build.mjs',
  eslint: 'node_modules/eslint/bin/eslint.js',
  ng: 'node_modules/@angular/cli/bin/ng.js',
  playwright: 'node_modules/@playwright/test/cli.js',
  prettier: 'node_modules/prettier/bin/prettier.cjs',
  tsc: 'node_modules/typescript/bin/tsc',
  tsx: 'node_modules/tsx/dist/cli.mjs',
  vitest: 'node_modules/vitest/vitest.mjs',
};

// The first `ng` on a machine would otherwise stop and ask.
process.env['NG_CLI_ANALYTICS'] = 'false';
process.env['NG_FORCE_AUTOCOMPLETE'] = 'false';
// Ten files at the start instead of sixty: a quarter less to send, and fewer ways to and fro.
process.env['NG_BUILD_OPTIMIZE_CHUNKS'] = '1';

/**
 * Ends the command with one sentence that says what to do.
 * @param {string} sentence
 * @returns {never}
 */
export function giveUp(sentence) {
  console.error(`\n${sentence}`);
  process.exit(1);
}

/** @typedef {keyof typeof PROGRAMS} Program */

/**
 * @param {Program} program
 * @param {string[]} args
 * @param {import('node:child_process').SpawnOptions} [options]
 */
export function start(program, args, options) {
  return spawn(process.execPath, [PROGRAMS[program], ...args], { stdio: 'inherit', ...options });
}

/**
 * The exit code of a program; one that a signal ended counts as failed.
 * @param {import('node:child_process').ChildProcess} child
 * @returns {Promise<number>}
 */
export function ended(child) {
  return new Promise((resolve, reject) => {
    child.on('error', reject);
    child.on('close', (code) => resolve(code ?? 1));
  });
}

/** Installs a folder's packages when they are missing or other than its package-lock.json says. */
export async function installPackages(folder = '.') {
  if (packagesStand(folder)) {
    return;
  }
  console.log('Installing packages');
  // The packages bring their binaries along: no install script of theirs needs to run.
  const install = spawn('npm ci --ignore-scripts', {
    cwd: folder,
    stdio: 'inherit',
    shell: true,
  });
  if (await ended(install)) {
    giveUp('The packages could not be installed: see what npm says above.');
  }
}

/** @param {string} folder */
function packagesStand(folder) {
  const installed = lockedPackages(join(folder, 'node_modules/.package-lock.json'));
  return Object.entries(lockedPackages(join(folder, 'package-lock.json'))).every(
    ([path, wanted]) =>
      path === '' ||
      installed[path]?.version === wanted.version ||
      // What other systems need stays away.
      (!installed[path] && wanted.optional),
  );
}

/**
 * @param {string} file
 * @returns {Record<string, { version: string; optional?: boolean }>}
 */
function lockedPackages(file) {
  try {
    return JSON.parse(readFileSync(file, 'utf8')).packages;
  } catch {
    return {};
  }
}

/** What the app is built from. */
const SOURCES = [
  'src',
  '.browserslistrc',
  'angular.json',
  'package-lock.json',
  'scripts/pdf-viewer.mjs',
  'tsconfig.json',
  'tsconfig.app.json',
];

/** What a company publishes. Only `npm run build` writes there. */
const RELEASE = 'dist/zivarovu';
/** The development server's own app. */
const LOCAL = 'dist/local';
/** Beside a build that may be used again: for which servers it is, and when it began. Every build empties its folder. */
const BUILD_MARK = 'built.json';

/** Builds the app for a set of servers, unless that build stands and is newer than its sources. */
export async function buildApp(serverSet = 'local', folder = LOCAL) {
  if (appStands(serverSet, folder)) {
    return;
  }
  console.log('Building the app');
  const begin = Date.now();
  await build(serverSet, folder, serverSet === 'local' ? ['--configuration', 'local'] : []);
  if (folder === LOCAL) {
    compressCode(join(folder, 'browser'));
  }
  writeFileSync(join(folder, BUILD_MARK), JSON.stringify({ serverSet, begin }));
}

/**
 * Builds the app that a company publishes, signed if there is a key.
 * @param {string} serverSet
 * @param {string[]} options
 */
export async function buildRelease(serverSet, options) {
  const { signingKey } = await import('./screen-content.mjs');
  await build(serverSet, RELEASE, options, signingKey());
}

/**
 * Builds the app, and what its installed apps fetch of it.
 * @param {string} serverSet
 * @param {string} folder
 * @param {string[]} options
 * @param {import('node:crypto').KeyObject} [key]
 */
async function build(serverSet, folder, options, key) {
  const { SETTINGS } = await import('./settings.mjs');
  if (!Object.hasOwn(SETTINGS.servers, serverSet)) {
    giveUp(
      `"${serverSet}" is no server set: there are ${Object.keys(SETTINGS.servers).join(', ')}.`,
    );
  }
  const { publishScreenContent } = await import('./screen-content.mjs');
  const { writePdfViewer } = await import('./pdf-viewer.mjs');
  const define = ['--define', `SERVER_SET="${serverSet}"`];
  const code = await ended(
    start('ng', ['build', `--output-path=${folder}`, ...define, ...options]),
  );
  if (code) {
    process.exit(code);
  }
  publishScreenContent(join(folder, 'browser'), join(folder, 'mobile'), serverSet, key);
  await writePdfViewer(join(folder, 'browser/pdf'));
  await writeMiniApps(join(folder, 'browser'));
}

/**
 * Gives each mini-app its address: a start page that takes all else from the app's own folder.
 * @param {string} app
 */
async function writeMiniApps(app) {
  const { MINI_APPS } = await import('./settings.mjs');
  const page = readFileSync(join(app, 'index.html'), 'utf8');
  for (const id of Object.keys(MINI_APPS)) {
    mkdirSync(join(app, 'apps', id), { recursive: true });
    writeFileSync(
      join(app, 'apps', id, 'index.html'),
      page.replace('<base href="./"', '<base href="../../"'),
    );
  }
}

/**
 * A sixth less to send than the server's own compression makes it, which has to hurry.
 * @param {string} app
 */
function compressCode(app) {
  for (const name of readdirSync(app)) {
    if (!/\.(js|css)$/.test(name)) continue;
    const file = join(app, name);
    writeFileSync(`${file}.br`, brotliCompressSync(readFileSync(file)));
  }
}

/**
 * @param {string} serverSet
 * @param {string} folder
 */
function appStands(serverSet, folder) {
  let built;
  try {
    built = JSON.parse(readFileSync(join(folder, BUILD_MARK), 'utf8'));
  } catch {
    return false;
  }
  if (built.serverSet !== serverSet) {
    return false;
  }
  // A folder's own time tells of files that were removed from it.
  const files = SOURCES.flatMap((source) =>
    statSync(source).isDirectory()
      ? [source, ...readdirSync(source, { recursive: true }).map((file) => join(source, `${file}`))]
      : source,
  );
  return files.every((file) => statSync(file).mtimeMs < built.begin);
}

/**
 * The port as a number once it is free to listen on; 0 picks any free one.
 * @param {number} port
 * @returns {Promise<number>}
 */
export function freePort(port) {
  return new Promise((resolve) => {
    const probe = createServer();
    probe.on('error', () =>
      giveUp(`Port ${port} is in use: end the program that holds it, or set another one in PORT.`),
    );
    probe.listen(port, () => {
      const address = probe.address();
      probe.close(() => resolve(typeof address === 'object' && address ? address.port : port));
    });
  });
}
