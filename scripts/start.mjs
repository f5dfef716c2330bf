// npm start: the app with its development server, on one address.
import { buildApp, freePort, installPackages } from './project.mjs';

await freePort(Number(process.env['PORT'] ?? 8080));
await installPackages();
await buildApp();

const { register } = await import('tsx/esm/api');
register();
await import('../dev-server/main.ts');
