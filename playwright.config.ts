import { defineConfig } from '@playwright/test';
import { findChromium } from './scripts/chromium.mjs';

const port = process.env['E2E_PORT'] ?? '8090';
const baseURL = `http://localhost:${port}`;
// Whenever the tests run, it is a working morning: here, at the servers and in the browser.
process.env['CLOCK'] ??= '2026-11-18T10:00';

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  // Each worker drives a browser of its own, and the server needs a core too.
  workers: '75%',
  forbidOnly: !!process.env['CI'],
  reporter: 'list',
  // A busy machine is slow, not wrong: what fails there once is tried again, and named as flaky.
  retries: process.env['CI'] ? 2 : 0,
  timeout: 120_000,
  expect: { timeout: 10_000 },
  use: {
    baseURL,
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    // They fetch nothing ahead, which would cost a third of the time.
    extraHTTPHeaders: { 'Save-Data': 'on' },
    // Pages and dialogs then come and go at once.
    contextOptions: { reducedMotion: 'reduce' },
    // The page's own states tell enough, and pictures of each would cost a fifth of the time.
    trace: { mode: 'retain-on-failure', screenshots: false },
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findChromium(), args: ['--disable-quic'] },
  },
  webServer: {
    command: 'node --import tsx dev-server/main.ts',
    url: baseURL,
    env: { PORT: port, TZ: 'Asia/Shanghai' },
    reuseExistingServer: !process.env['CI'],
  },
});
