import { placeList } from './place-list';

describe('placeList', () => {
  it.each([
    // top of the field in a window of 800, the page scrolled by 100
    [200, { top: '340px', bottom: 'auto', maxHeight: '320px' }],
    [435, { top: '575px', bottom: 'auto', maxHeight: '320px' }], // 321 left
    [436, { top: 'auto', bottom: '274px', maxHeight: '320px' }], // 320 left
    [700, { top: 'auto', bottom: '10px', maxHeight: '320px' }],
  ])('puts the list of a field at %d so: %o', (top, style) => {
    const list = document.createElement('ul');
    const field = { getBoundingClientRect: () => ({ top, bottom: top + 44, right: 300, width: 200 }) };
    const window = { scrollX: 0, scrollY: 100, document: { documentElement: { clientWidth: 390, clientHeight: 800 } } };
    placeList(list, field as Element, window as Window);
    expect(list.style).toMatchObject({ ...style, right: '90px', minWidth: '200px' });
  });
});
