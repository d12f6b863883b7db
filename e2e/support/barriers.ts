import { AxeBuilder } from '@axe-core/playwright';
import { expect, type Page } from '@playwright/test';

/** Everything but the zoom, which the site switches off on purpose. */
export async function expectNoBarriers(page: Page, ...parts: string[]): Promise<void> {
  const axe = new AxeBuilder({ page }).disableRules(['meta-viewport']);
  const { violations } = await parts.reduce((all, part) => all.include(part), axe).analyze();
  expect(violations.map(({ id, nodes }) => [id, nodes.map((node) => node.html)])).toEqual([]);
}
