import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
/** Where Windows and Macs keep them, which is on no PATH. */
const PLACES = [
  ...['Google/Chrome/Application/chrome.exe', 'Microsoft/Edge/Application/msedge.exe'].flatMap(
    (file) =>
      ['ProgramFiles', 'ProgramFiles(x86)', 'LOCALAPPDATA'].map((root) =>
        join(process.env[root] ?? '', file),
      ),
  ),
  ...['Google Chrome', 'Microsoft Edge'].map(
    (name) => `/Applications/${name}.app/Contents/MacOS/${name}`,
  ),
];
/** Tests that somebody watches need the whole browser; the others take half the time in one that can't show itself. */
const watched =
  process.env['PWDEBUG'] ||
  ['--headed', '--debug', '--ui'].some((option) => process.argv.includes(option));
if (!watched) NAMES.unshift('chromium-headless-shell');

/** The browser for the tests: the one that CHROMIUM_PATH names, else the first that is installed. */
export function findChromium() {
  const path =
    process.env['CHROMIUM_PATH'] || NAMES.map(onPath).find(Boolean) || PLACES.find(existsSync);
  // The processes that run the tests don't know how they were called.
  if (path) process.env['CHROMIUM_PATH'] = path;
  return path;
}

/** Installs Debian's browser, and a font for the app's Chinese texts if there is none. */
export function installChromium() {
  const root = process.getuid?.() === 0;
  if (!onPath('apt-get') || !(root || output('sudo', ['-n', 'true']) !== undefined)) {
    return;
  }
  console.log('Installing Chromium');
  const packages = [NAMES[0]];
  if (!output('fc-list', [':lang=zh'])) {
    packages.push('fonts-noto-cjk');
  }
  for (const args of [['update'], ['install', '--yes', '--no-install-recommends', ...packages]]) {
    const command = ['env', 'DEBIAN_FRONTEND=noninteractive', 'apt-get', '--quiet', ...args];
    spawnSync(root ? command[0] : 'sudo', root ? command.slice(1) : command, { stdio: 'inherit' });
  }
}

/** @param {string} name */
function onPath(name) {
  return (process.env['PATH'] ?? '')
    .split(delimiter)
    .map((folder) => join(folder, process.platform === 'win32' ? `${name}.exe` : name))
    .find((file) => existsSync(file));
}

/**
 * What a command prints; nothing when it is missing or fails.
 * @param {string} command
 * @param {string[]} args
 */
function output(command, args) {
  const { status, stdout } = spawnSync(command, args, { encoding: 'utf8' });
  return status === 0 ? stdout : undefined;
}
