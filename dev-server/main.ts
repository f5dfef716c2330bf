import { serve } from '@hono/node-server';
import { createApp } from './app';
import { SEED_PASSWORD, seedAccounts } from './seed-accounts';

const {
  PORT = '8080',
  APP_DIR = 'dist/local/browser',
  /** Where people open the app, when another program serves it. */
  APP_ADDRESS = `http://localhost:${PORT}`,
  OPEN_CONTROL,
} = process.env;

const app = createApp({ appFolder: APP_DIR, openControl: OPEN_CONTROL === '1' });

serve({ fetch: app.fetch, port: Number(PORT) }, () => {
  console.log(`\nZivarOVU runs on ${APP_ADDRESS}`);
  console.log(`\nAccounts to try (password ${SEED_PASSWORD}):`);
  for (const { username, person, devices, password, erp } of seedAccounts()) {
    const notes = [
      !erp && 'host apps only',
      !password && 'not registered yet',
      password && erp && !devices.length && 'asks for an SMS code',
    ];
    const who = `${person.name}, ${person.division_name} ${person.positionname}`;
    console.log(`  ${username.padEnd(10)} ${[who, ...notes.filter(Boolean)].join(' · ')}`);
  }
});
