// While `ng serve` serves the app, the servers' paths lead to the development server.
export default {
  '^/(dive4|rizo3|api|zude2|auth|control)/': {
    target: `http://localhost:${process.env.SERVER_PORT}`,
  },
};
