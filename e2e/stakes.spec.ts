import type { Page } from '@playwright/test';
import { clickWithLateCaret } from './support/late-caret.ts';
import { expect, test } from './support/site.ts';
import { openSlip, pick, slipOf } from './support/slip.ts';

const stake = (page: Page) => slipOf(page).getByRole('textbox', { name: 'Stake' });

test.beforeEach(async ({ page }) => {
  await page.goto('/sports');
  await pick(page, 'Upcoming', 0);
  await openSlip(page);
});

test('a tap on a usual stake sets it, and one beside it does nothing @phone', async ({ page }) => {
  await slipOf(page).getByRole('button', { name: 'Stake 5', exact: true }).click();
  await expect(stake(page)).toHaveValue('5.00');
  const [five, ten] = ['Stake 5', 'Stake 10'].map((name) => slipOf(page).getByRole('button', { name, exact: true }));
  const [left, right] = [(await five!.boundingBox())!, (await ten!.boundingBox())!];
  await page.mouse.click((left.x + left.width + right.x) / 2, left.y + left.height / 2);
  await ten!.click();
  await expect(stake(page)).toHaveValue('10.00');
  await expect(page).toHaveURL('/sports');
});

test('the first click on a stake selects it, also where the browser sets its caret after the click', async ({
  page,
}) => {
  await clickWithLateCaret(stake(page));
  await page.keyboard.type('5');
  await page.keyboard.press('Tab');
  await expect(stake(page)).toHaveValue('5.00');
});

test('what a bet costs is in sight beside its button, however low the screen is @phone', async ({ page }) => {
  await page.setViewportSize({ ...page.viewportSize()!, height: 560 });
  await slipOf(page).getByRole('button', { name: 'Stake 50', exact: true }).click();
  const cost = slipOf(page).locator('.slip-actions').getByText('Total stake');
  await expect(cost).toBeInViewport();
  await expect(cost).toContainText('50.00');
});

for (const viewport of [
  { width: 390, height: 844 },
  { width: 844, height: 390 },
]) {
  const phone = `${viewport.width} x ${viewport.height} pixels`;
  test(`below many picks, a phone of ${phone} shows what is wrong with the stake`, async ({ page }) => {
    await pick(page, 'Upcoming', 1, 2, 3, 4, 5);
    await page.setViewportSize(viewport);
    await page.reload();
    await openSlip(page);
    // Wrong from its first figure on. The second one brings a payout, whose sums take room from the picks.
    for (const amount of ['0', '0.2']) await stake(page).fill(amount);
    const reason = slipOf(page).getByText('The minimum stake');
    await expect.poll(() => reason.evaluate(isFree)).toBe(true);
  });
}

/** Whether nothing lies over the element. */
function isFree(element: Element): boolean {
  const { x, y, width, height } = element.getBoundingClientRect();
  return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
}
