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
  'a registration': {
    path: '/myaccount/registration/step1',
    walk: async (phone) => {
      await phone.tapButton('Refuse all');
      const form = phone.page.locator('kq-registration');
      await form.getByRole('textbox', { name: 'Phone number or e-mail' }).fill('+447700900142');
      await form.getByLabel('Password', { exact: true }).fill('Meadow77');
      await form.getByRole('textbox', { name: 'E-mail', exact: true }).fill('ida@mail.example');
      await phone.tapButton('Show what you type');
      await phone.tapButton('Next');
      await phone.tapButton('Back');
    },
  },
};
