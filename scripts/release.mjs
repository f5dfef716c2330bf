// npm run build [-- OPTION...]: the app for a company's servers, in dist/zivarovu.
import { ended, installPackages, start } from './project.mjs';

await installPackages();
process.exit(await ended(start('ng', ['build', ...process.argv.slice(2)])));
