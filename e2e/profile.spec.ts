import type { Page } from '@playwright/test';
import { expectNoBarriers } from './support/barriers.ts';
import { logIn } from './support/log-in.ts';
import { expect, test } from './support/site.ts';

const submit = (page: Page, part: string) => page.locator(`${part} button[type=submit]`);

async function fillNewPassword(page: Page, present: string | null, password: string): Promise<void> {
  if (present) await page.getByLabel('Current password').fill(present);
  await page.getByLabel('New password', { exact: true }).fill(password);
  await page.getByLabel('Confirm the new password').fill(password);
}

test('a locked account opens again with the code that was sent @phone', async ({ page, control }) => {
  await page.goto('/sports');
  await logIn(page, 'demo-locked');
  await expect(page).toHaveURL('/myaccount/unlock');
  const form = page.locator('kq-account-unlock');
  await expect(form).toContainText('demo-locked');
  await expectNoBarriers(page, 'kq-account-unlock');
  await form.getByRole('textbox', { name: '1 / 5' }).fill('1234');
  await expect(submit(page, 'kq-account-unlock')).toBeDisabled();
  await form.getByRole('textbox', { name: '5 / 5' }).fill('6');
  await submit(page, 'kq-account-unlock').click();
  await expect(form.getByRole('alert')).toContainText('This code is not valid.');

  await form.getByRole('button', { name: 'Send a new code' }).click();
  await expect(form.getByRole('status')).toContainText('on its way');
  await expect(form.getByRole('alert')).toHaveCount(0);
  await control.answer({
    method: 'POST',
    path: 'profile/reset-validationcode',
    status: 400,
    body: { code: -1, additionalData: { endRestrictionDate: new Date().toISOString() } },
    times: 1,
  });
  await form.getByRole('button', { name: 'Send a new code' }).click();
  await expect(page.locator('kq-popin')).toContainText(/another one from \d\d:\d\d:\d\d/);
  await expect(form.getByRole('status')).toHaveCount(0);
  await page.locator('kq-popin').getByRole('button', { name: 'Close' }).click();

  await form.getByRole('textbox', { name: '5 / 5' }).fill('5');
  await submit(page, 'kq-account-unlock').click();
  await expect(page).toHaveURL('/myaccount/informations');
  await page.goto('/sports');
  await expect(page).toHaveURL('/sports');
});

test('who must choose another password does so, and goes on to the site @phone', async ({ page, control }) => {
  await page.goto('/sports');
  await logIn(page, 'demo-password');
  await expect(page).toHaveURL('/myaccount/reset-password');
  await expectNoBarriers(page, 'kq-reset-password');
  const form = page.locator('kq-account-update-password');
  await fillNewPassword(page, 'Larkfield1', 'Meadow77');
  await page.getByLabel('Confirm the new password').fill('Meadow78');
  await expect(form.getByRole('alert')).toContainText('not the same');
  await expect(submit(page, 'kq-account-update-password')).toBeDisabled();
  await page.getByLabel('New password', { exact: true }).fill('Meadow78');
  await expect(form.getByRole('alert')).toHaveCount(0);
  for (const [code, text] of [
    [1, 'We could not save this.'],
    [6, 'Your current password is not right.'],
    [7, 'This code is not valid.'],
    [8, 'We could not save this.'],
    [9, 'You have used this password before.'],
  ] as const) {
    await control.answer({ path: 'profile/changePassword', status: 400, body: { code }, times: 1 });
    await submit(page, 'kq-account-update-password').click();
    await expect(form.getByRole('alert')).toContainText(text);
  }
  await submit(page, 'kq-account-update-password').click();
  await expect(page).toHaveURL('/sports');
  await page.reload();
  await expect(page).toHaveURL('/sports');
});

test('an account can be confirmed from its own page as well', async ({ page, control }) => {
  await page.goto('/sports');
  await logIn(page);
  await page.getByRole('button', { name: 'Log out' }).first().waitFor();
  await page.goto('/myaccount/account-validation');
  const view = page.locator('kq-account-validation');
  await expect(view).toContainText('Your account is confirmed.');
  await control.changeCustomer('demo', { state: 0 });
  await view.getByRole('textbox').fill('54321');
  await view.getByRole('button', { name: 'Confirm' }).click();
  await expect(view.getByRole('alert')).toContainText('not valid');
  await control.answer({ path: 'profile/reset-validationcode', status: 500, times: 1 });
  await view.getByRole('button', { name: 'Send a new code' }).click();
  await expect(view.getByRole('alert')).toContainText('could not send');
  await view.getByRole('button', { name: 'Send a new code' }).click();
  await expect(view.getByRole('status')).toContainText('on its way');
  await view.getByRole('textbox').fill('12345');
  await view.getByRole('button', { name: 'Confirm' }).click();
  await expect(view).toContainText('Your account is confirmed.');
});

test('a forgotten password is replaced, and each refusal is told at the form that was sent @phone', async ({
  page,
  control,
}) => {
  await page.goto('/myaccount/lost-password');
  const [request, reset] = [
    page.locator('kq-lost-password form').first(),
    page.locator('kq-lost-password form').nth(1),
  ];
  const login = (form: typeof request) => form.getByRole('textbox', { name: 'Phone number or e-mail' });
  await login(request).fill('nobody@mail.example');
  await request.getByRole('button', { name: 'Send me a code' }).click();
  await expect(request.getByRole('alert')).toContainText('No account uses this');
  await login(request).fill('demo');
  await request.getByRole('button', { name: 'Send me a code' }).click();
  await expect(login(reset)).toHaveValue('demo');
  await expectNoBarriers(page, 'kq-lost-password');

  await reset.getByLabel('Code received').fill('12345');
  await fillNewPassword(page, null, 'Meadow77');
  const send = reset.getByRole('button', { name: 'Confirm', exact: true });
  for (const [status, code, text] of [
    [400, 0, 'This code is not valid.'],
    [400, 1, 'This code has expired.'],
    [400, 2, 'too short'],
    [400, 3, 'Add a number'],
    [400, 4, 'Add a lower-case letter'],
    [400, 5, 'Add a symbol'],
    [400, 6, 'Add a capital letter'],
    [400, 7, 'Enter the whole number or e-mail.'],
    [400, 8, 'This did not work.'],
    [400, 9, 'This code is not valid.'],
    [404, 0, 'No account uses this'],
    [500, 0, 'This did not work.'],
  ] as const) {
    await control.answer({ path: 'profile/reset-password', status, body: { code }, times: 1 });
    await send.click();
    await expect(reset.getByRole('alert')).toContainText(text);
    await expect(request.getByRole('alert')).toHaveCount(0);
  }
  await control.answer({ path: 'profile/reset-password', status: 400, body: { code: 10 }, times: 1 });
  await send.click();
  await expect(reset).toHaveCount(0);
  await expect(request.getByRole('alert')).toContainText('Too many wrong codes');

  await request.getByRole('button', { name: 'Send me a code' }).click();
  await reset.getByLabel('Code received').fill('12345');
  await fillNewPassword(page, null, 'Meadow77');
  await send.click();
  await expect(request.getByRole('status')).toContainText('Your new password is saved.');
  await expect(reset).toHaveCount(0);
});
