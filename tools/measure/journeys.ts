import type { Phone } from './phone.ts';

export interface Journey {
  /** Where the visit begins. */
  path: string;
  /** What the customer does then. Each tap is measured. */
  walk: (phone: Phone) => Promise<void>;
}

/** What is measured, by name. A new journey needs only its entry here. */
export const JOURNEYS: Record<string, Journey> = {
  'a first visit': {
    path: '/sports',
    walk: async (phone) => {
      await phone.tapButton('Refuse all');
      await phone.tapButton('Close', { ifThere: true });
      await phone.tapButton('Menu');
      await phone.tap(phone.page.getByRole('navigation', { name: 'Menu' }).getByRole('link', { name: 'Horse racing' }));
      await phone.page.waitForURL('**/horseracing');
      await phone.tapButton('Log in');
    },
  },
};
