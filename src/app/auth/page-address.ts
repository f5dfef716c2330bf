/**
 * What signs its user in is taken out of the page's address, since a host's menu copies and forwards that. The page still
 * knows it after a reload.
 */
export function takenFromAddress(name: 'sessionid' | 'unid'): string {
  const address = new URL(location.href);
  const given = address.searchParams.get(name);
  if (given !== null) {
    address.searchParams.delete(name);
    history.replaceState({ ...history.state, [name]: given }, '', address);
  }
  return history.state?.[name] ?? '';
}
