/** The address without the session id that logs a customer in from another site: whoever has it is that customer. */
export function withoutSession(address: string): string {
  const [, path = '', query, fragment = ''] = /^([^?#]*)(?:\?([^#]*))?(#.*)?$/s.exec(address) ?? [];
  if (query === undefined) return address;
  const kept = query.split('&').filter((pair) => !/^session(=|$)/i.test(pair));
  return path + (kept.length ? `?${kept.join('&')}` : '') + fragment;
}
