import { findDreams } from './find-dreams';

it('finds dreams by a part of their name or number, and says when there is none', () => {
  const book = document.createElement('div');
  const dreams = { Apple: '19', 'Salt & pepper': '47', Été: '12' };
  const rows = Object.entries(dreams).map(([name, number]) => {
    const cell = name.replace('&', '&amp;');
    return `<tr><td class="dream">${cell}</td><td class="bg-number">${number}</td></tr>`;
  });
  book.innerHTML = `<p class="no-result">None</p><table><tbody><tr><td>A</td></tr>${rows.join('')}</tbody></table>`;
  const shownBy = (text: string) => {
    findDreams(book, text);
    const shown = [...book.querySelectorAll<HTMLElement>('tr, p')].filter(({ style }) => style.display !== 'none');
    return shown.map(({ textContent }) => textContent);
  };
  expect(shownBy('APP')).toEqual(['A', 'Apple19']);
  expect(shownBy('1')).toEqual(['A', 'Apple19', 'Été12']);
  expect(shownBy('amp')).toEqual(['None', 'A']);
  expect(shownBy('')).toHaveLength(4);
});
