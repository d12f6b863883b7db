import type { RequestHandler } from 'express';

/**
 * No list of allowed scripts: the card checkout brings the address of its own with each payment, and the operators'
 * tags load further ones.
 */
export const safetyHeaders: RequestHandler = (_request, response, next) => {
  response.set({
    'X-Content-Type-Options': 'nosniff',
    'Referrer-Policy': 'strict-origin-when-cross-origin',
    'Content-Security-Policy': "frame-ancestors 'self'; base-uri 'self'; object-src 'none'",
  });
  next();
};
