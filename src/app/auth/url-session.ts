import { AppState } from '../state';

/** Takes over the sign-on session that the page's address carries; a new one ends the old one's token. */
export function adoptUrlSession() {
  const session = new URLSearchParams(location.search).get('sessionid') ?? '';
  AppState.PROP_URL_SESSIONID = session;
  if (!session) return;
  if (localStorage.getItem(AppState.KEY_HOST_SESSION) !== session) forgetHostSignIn();
  localStorage.setItem(AppState.KEY_HOST_SESSION, session);
}

export function forgetHostSignIn() {
  localStorage.removeItem(AppState.KEY_HOST_TOKEN);
  localStorage.removeItem(AppState.KEY_HOST_SESSION);
}
