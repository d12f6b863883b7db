import { HttpContext, HttpContextToken } from '@angular/common/http';

export const SIDE_REQUEST = new HttpContextToken(() => false);

/**
 * Marks a request for something that a page can open without, as the texts of its notices. The server soon gives it up,
 * and the browser then asks itself, where a lost connection opens no popin: `http.get(address, { context: sideRequest() })`.
 */
export function sideRequest(): HttpContext {
  return new HttpContext().set(SIDE_REQUEST, true);
}
