/** Cookie text and back. Values are percent-encoded, so that any text survives. */
export function parseCookies(text: string): Map<string, string> {
  const cookies = new Map<string, string>();
  for (const pair of text.split(';')) {
    const equals = pair.indexOf('=');
    if (equals < 1) continue;
    const name = decode(pair.slice(0, equals).trim());
    if (!cookies.has(name)) cookies.set(name, decode(pair.slice(equals + 1).trim()));
  }
  return cookies;
}

export function writeCookie(
  name: string,
  value: string,
  { expiry, isSecure }: { expiry?: Date; isSecure?: boolean } = {},
): string {
  const expires = expiry ? `; expires=${expiry.toUTCString()}` : '';
  const secure = isSecure ? '; secure' : '';
  return `${encodeURIComponent(name)}=${encodeURIComponent(value)}; path=/; samesite=lax${secure}${expires}`;
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
