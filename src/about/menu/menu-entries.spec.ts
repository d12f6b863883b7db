import type { OperatorConfiguration } from '../../core/wire/operator-configuration';
import { isInMenu, menuEntries } from './menu-entries';

const operator = {
  resourcesConfiguration: { pointOfSalesCategories: [0, 2] },
  customization: {
    footer: {
      general: [
        { translationKey: 'OWN.BONUS', link: '/about/content/bonus' },
        { translationKey: 'OWN.BLOG', link: 'https://blog.example' },
        { translationKey: 'OWN.NOWHERE' },
      ],
    },
  },
} as unknown as OperatorConfiguration;

describe('the menu beside the pages', () => {
  it('lists the shops of each category after the first page, and own pages last', () => {
    expect(menuEntries(operator).map(({ label, cat }) => label + (cat ?? ''))).toEqual([
      'FOOTER.ABOUT',
      'FOOTER.POINTS_OF_SALE0',
      'FOOTER.POINTS_OF_SALE.22',
      'FOOTER.RULES',
      'FOOTER.HELP',
      'FOOTER.PLAY_RESPONSIBLY',
      'OWN.BONUS',
    ]);
    expect(menuEntries({} as OperatorConfiguration)).toHaveLength(4);
  });

  it.each([
    ['about', true],
    ['bonus', true],
    ['loyalty-rules', false],
  ])('stands beside "%s": %s', (page, expected) => expect(isInMenu(page, operator)).toBe(expected));
});
