import { expectNoBarriers } from './support/barriers.ts';
import { expect, test } from './support/site.ts';

test.use({ build: 'kit' });
test.beforeEach(() => test.slow());

for (const { language, more, less } of [
  { language: 'en', more: 'See more', less: 'See less' },
  { language: 'fr', more: 'Voir plus', less: 'Voir moins' },
]) {
  test(`anybody can read placed bets and rounds of games in "${language}" @phone`, async ({ page }) => {
    await page.goto('/kit');
    await page.getByRole('button', { name: language, exact: true }).click();
    const bet = page.locator('kq-kit-placed-bets kq-bet-system').first();
    const unfold = bet.getByRole('button', { name: more });
    await unfold.focus();
    await page.keyboard.press('Enter');
    await expect(bet.getByRole('listitem')).toHaveCount(5);
    await expect(bet.getByRole('button', { name: less })).toBeFocused();
    await expectNoBarriers(page, 'kq-kit-placed-bets', 'kq-kit-played-rounds');
  });
}
