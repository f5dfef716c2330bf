// While `ng serve` serves the app, the servers' paths lead to the development server,
// and the files of the two mini-apps are the app's own.
export default {
  '^/apps/(rodeze|direrid)/[^?]': {
    target: `http://localhost:${process.env['APP_PORT']}`,
    pathRewrite: { '^/apps/(rodeze|direrid)': '' },
  },
  '^/(dive4|rizo3|api|zude2|auth|control)/': {
    target: `http://localhost:${process.env['SERVER_PORT']}`,
  },
};
