// The company's settings, as the app itself has them.
import { register } from 'tsx/esm/api';

const unregister = register();
export const { MINI_APPS, PHONE_APP, SETTINGS } = await import('../src/app/settings.ts');
await unregister();
