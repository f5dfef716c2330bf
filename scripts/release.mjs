// npm run build [-- SERVER_SET [OPTION...]]: the app for a company's servers, in dist/zivarovu.
import { buildRelease, giveUp, installPackages } from './project.mjs';

const words = process.argv.slice(2);
const serverSet = words[0]?.startsWith('-') ? 'proc' : (words.shift() ?? 'proc');
if (serverSet === 'local') {
  giveUp('Only the development server has the local set: npm start builds for it.');
}
await installPackages();
await buildRelease(serverSet, words);
if (!process.env['CONTENT_KEY']) {
  console.log('Not signed: only with CONTENT_KEY do installed apps take the new screen content.');
}
