import { placeList } from './place-list';

describe('placeList', () => {
  it.each([
    // top of the field in a window of 800, the page scrolled by 100
    [200, 300, { top: '340px', bottom: 'auto', maxHeight: '320px', right: '90px' }],
    [435, 300, { top: '575px', bottom: 'auto', maxHeight: '320px', right: '90px' }], // 321 left
    [436, 300, { top: 'auto', bottom: '274px', maxHeight: '320px', right: '90px' }], // 320 left
    [700, 300, { top: 'auto', bottom: '10px', maxHeight: '320px', right: '90px' }],
    [200, 420, { top: '340px', right: '0px' }], // in a row that the finger pulls
  ])('puts the list of a field at %d that ends at %d so: %o', (top, right, style) => {
    const list = document.createElement('ul');
    const field = { getBoundingClientRect: () => ({ top, bottom: top + 44, right, width: 200 }) };
    const window = { scrollX: 0, scrollY: 100, document: { documentElement: { clientWidth: 390, clientHeight: 800 } } };
    placeList(list, field as Element, window as Window);
    expect(list.style).toMatchObject({ ...style, minWidth: '200px' });
  });
});
