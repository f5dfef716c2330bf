import { defineConfig } from 'vitest/config';

/** Since version 25, Node.js has a local storage of its own, which hides that of the tests. */
const options = ['--no-experimental-webstorage'].filter((option) =>
  process.allowedNodeEnvironmentFlags.has(option),
);

/** The app's tests need time on a machine that does much else. */
export default defineConfig({ test: { testTimeout: 30_000, execArgv: options } });
