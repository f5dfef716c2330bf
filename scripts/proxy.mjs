import { MINI_APPS } from './settings.mjs';

const miniApps = `^/apps/(${Object.keys(MINI_APPS).join('|')})`;

// While `ng serve` serves the app, the servers' paths lead to the development server,
// and the files of the mini-apps are the app's own.
export default {
  [`${miniApps}/[^?]`]: {
    target: `http://localhost:${process.env['APP_PORT']}`,
    pathRewrite: { [miniApps]: '' },
  },
  '^/(dive4|rizo3|api|zude2|auth|control)/': {
    target: `http://localhost:${process.env['SERVER_PORT']}`,
  },
};
