// npm test [-- STEP [FILE...]...]: every check of the project, or only the named steps.
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { availableParallelism, tmpdir } from 'node:os';
import { join } from 'node:path';
import { findChromium, installChromium } from './chromium.mjs';
import { ended, freePort, giveUp, installPackages, start } from './project.mjs';

/** Where the test runners leave their counts. */
const reports = mkdtempSync(join(tmpdir(), 'zivarovu-test-'));

/**
 * The program of each step and its arguments, the longest first.
 * @type {Record<string, [import('./project.mjs').Program, ...string[]]>}
 */
const STEPS = {
  production: ['ng', 'build', '--output-path=dist/production'],
  build: ['build'],
  unit: ['ng', 'test', '--watch=false', '--reporters=default', '--reporters=json'],
  types: ['tsc', '-b', '--noEmit', 'tsconfig.app.json', 'tsconfig.spec.json', 'tsconfig.node.json'],
  lint: ['eslint', '--cache', '--cache-location=node_modules/.cache/eslint/', '--max-warnings=0'],
  format: ['prettier', '--check', '--cache', '--log-level=warn', '.'],
  server: [
    'vitest',
    'run',
    '--dir=dev-server',
    '--testTimeout=60000',
    '--reporter=default',
    '--reporter=json',
  ],
  e2e: ['playwright', 'test', '--reporter=list,json'],
};
STEPS['unit'].push(`--output-file=${reports}/unit`);
STEPS['server'].push(`--outputFile=${reports}/server`);
process.env['PLAYWRIGHT_JSON_OUTPUT_FILE'] = `${reports}/e2e`;

/**
 * Keeps a program's output back, in colour only if the screen that may show it later has any. With CI, Angular's builds
 * keep off their common cache, which breaks now and then when several write to it at the same time.
 */
const HELD = /** @type {const} */ ({
  stdio: 'pipe',
  env: { ...process.env, CI: '1', [process.stdout.isTTY ? 'FORCE_COLOR' : 'NO_COLOR']: '1' },
});

/** @type {Set<import('node:child_process').ChildProcess>} */
const running = new Set();
process.on('exit', () => {
  // This signal also ends the server that the browser tests have started.
  running.forEach((child) => child.kill('SIGINT'));
  rmSync(reports, { recursive: true, force: true });
});
// Ctrl-C reaches the running steps too, and the first of them that ends, ends the rest.
process.on('SIGINT', () => {});
process.on('SIGTERM', () => process.exit(1));

const chosen = chosenSteps(process.argv.slice(2));
await installPackages();
if (chosen.has('e2e')) {
  await prepareBrowserTests();
}

// The browser tests have the machine to themselves, once all others have passed.
const sideBySide = Object.keys(STEPS).filter((name) => name !== 'e2e' && chosen.has(name));
const alone = sideBySide.length === 1;
const lanes = Math.max(1, Math.floor(availableParallelism() / 2));
await Promise.all(
  Array.from({ length: lanes }, async () => {
    for (let name = sideBySide.shift(); name; name = sideBySide.shift()) {
      await check(name, alone);
    }
  }),
);
if (chosen.has('e2e')) {
  await check('e2e', true);
}
printSum();

/**
 * The steps that the command names, each with the words that follow it; without any, all of them.
 * @param {string[]} words
 */
function chosenSteps(words) {
  /** @type {Map<string, string[]>} */
  const steps = new Map();
  let files;
  for (const word of words) {
    if (word in STEPS) {
      steps.set(word, (files = []));
    } else if (files) {
      files.push(word);
    } else {
      giveUp(`"${word}" is no step. The steps are: ${Object.keys(STEPS).join(', ')}.`);
    }
  }
  if (!steps.size) {
    Object.keys(STEPS).forEach((name) => steps.set(name, []));
  }
  if (steps.has('e2e') && !steps.has('build')) {
    steps.set('build', []);
  }
  return steps;
}

async function prepareBrowserTests() {
  if (!findChromium()) {
    installChromium();
  }
  if (!findChromium()) {
    giveUp('The browser tests need Chromium or Chrome: install it, or set CHROMIUM_PATH to it.');
  }
  process.env['E2E_PORT'] ??= `${await freePort(0)}`;
}

/**
 * Runs a step and ends the command if it fails. What runs beside others shows its output only then.
 * @param {string} name
 * @param {boolean} live
 */
async function check(name, live) {
  const [program, ...args] = STEPS[name];
  const words = (chosen.get(name) ?? []).map((word) =>
    // `ng test` takes no bare file names.
    name === 'unit' && !word.startsWith('-') ? `--include=**/*${word}*.spec.ts` : word,
  );
  const begin = performance.now();
  const child = start(program, [...args, ...words], live ? {} : HELD);
  running.add(child);
  let output = '';
  for (const stream of [child.stdout, child.stderr]) {
    stream?.setEncoding('utf8').on('data', (text) => (output += text));
  }
  const code = await ended(child);
  running.delete(child);
  const time = `${((performance.now() - begin) / 1000).toFixed(1)} s`;
  if (code) {
    console.error(`${output}\n✗ ${name} failed after ${time}`);
    process.exit(code);
  }
  console.log(`✓ ${name.padEnd(10)} ${time}`);
}

/** The closing line: the tests of all runners together. */
function printSum() {
  let passed = 0;
  let skipped = 0;
  const files = readdirSync(reports);
  for (const file of files) {
    const report = JSON.parse(readFileSync(join(reports, file), 'utf8'));
    passed += report.stats ? report.stats.expected + report.stats.flaky : report.numPassedTests;
    skipped += report.stats ? report.stats.skipped : report.numPendingTests + report.numTodoTests;
  }
  if (files.length) {
    console.log(`\n${passed} passed, 0 failed${skipped ? `, ${skipped} skipped` : ''}`);
  }
}
