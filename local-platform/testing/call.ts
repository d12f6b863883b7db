import type { TokenResponse } from '../../src/core/wire/customer.ts';
import type { OpenPlatform } from './open-platform.ts';

export interface Answer<T> {
  status: number;
  body: T;
}

/** One request with a JSON body, as the application sends it. */
export async function call<T = Record<string, unknown>>(
  platform: OpenPlatform,
  line: `${'GET' | 'POST' | 'PUT' | 'DELETE'} ${string}`,
  body?: unknown,
  token?: string,
): Promise<Answer<T>> {
  const [method, path] = line.split(' ') as [string, string];
  const answer = await fetch(platform.address + path, {
    method,
    headers: { 'Content-Type': 'application/json', ...(token ? { Authorization: `Bearer ${token}` } : {}) },
    ...(body === undefined ? {} : { body: JSON.stringify(body) }),
  });
  return { status: answer.status, body: (await answer.json()) as T };
}

export async function logIn(platform: OpenPlatform, login: string, password = 'Larkfield1'): Promise<TokenResponse> {
  const { status, body } = await call<TokenResponse>(platform, 'POST customer/authentication/token', {
    login,
    password,
    rememberMe: false,
    withRefresh: false,
  });
  if (status !== 200) throw new Error(`${login} was refused: ${JSON.stringify(body)}`);
  return body;
}
