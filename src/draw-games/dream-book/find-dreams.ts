/**
 * Shows the rows of the book whose dream or number holds the text, whatever its case, and hides the others. Says so when
 * nothing is left. The book is the operator's own page: whatever it lacks is passed over.
 */
export function findDreams(book: Element, text: string): void {
  const wanted = text.toLowerCase();
  let isFound = false;
  for (const row of book.querySelectorAll<HTMLElement>('tbody tr')) {
    const cells = ['.dream', '.bg-number'].flatMap((cell) => row.querySelector(cell) ?? []);
    if (!cells.length) continue;
    const isMeant = cells.some(({ textContent }) => textContent.toLowerCase().includes(wanted));
    show(row, isMeant);
    isFound ||= isMeant;
  }
  const notice = book.querySelector<HTMLElement>('.no-result');
  if (!notice) return;
  notice.role = 'status';
  show(notice, !isFound);
}

function show(element: HTMLElement, isShown: boolean): void {
  element.style.display = isShown ? 'inline-table' : 'none';
}
