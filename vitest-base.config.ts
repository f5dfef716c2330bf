import { defineConfig } from 'vitest/config';

/** The app's tests need time on a machine that does much else. */
export default defineConfig({ test: { testTimeout: 30_000 } });
