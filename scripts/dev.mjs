// npm run dev: the app and its development server, both following every change.
import { ended, freePort, installPackages, start } from './project.mjs';

const port = await freePort(Number(process.env['PORT'] ?? 8080));
const serverPort = await freePort(0);
await installPackages();
const { writePdfViewer } = await import('./pdf-viewer.mjs');
await writePdfViewer('dist/pdf');

// Ctrl-C reaches both programs too: this one waits until they have ended.
process.on('SIGINT', () => {});

const programs = [
  start('tsx', ['watch', '--clear-screen=false', 'dev-server/main.ts'], {
    stdio: ['ignore', 'inherit', 'inherit'],
    env: {
      ...process.env,
      PORT: `${serverPort}`,
      APP_ADDRESS: `http://localhost:${port}`,
      APP_DIR: '',
    },
  }),
  start('ng', ['serve', '--port', `${port}`, '--proxy-config', 'scripts/proxy.mjs'], {
    env: { ...process.env, APP_PORT: `${port}`, SERVER_PORT: `${serverPort}` },
  }),
];
const end = () => programs.forEach((program) => program.kill());
process.on('SIGTERM', end);

process.exitCode = await Promise.race(programs.map(ended));
end();
