import { afterEveryRender, DOCUMENT, inject, PendingTasks } from '@angular/core';
import { Timers } from '../../core/browser/timers';

type TextField = HTMLInputElement | HTMLTextAreaElement;

/** A part of the server's page that is not hydrated yet has this mark of the framework on the element around it. */
const FROM_SERVER = '[ngh]';
const TEXT_FIELDS =
  'input:not([type=checkbox]):not([type=radio]):not([type=file]):not([type=hidden]):not([type=range]), textarea';

/**
 * Keeps what a customer types into the server's page before its hydration: there each form writes its first value into
 * its fields. Clicks and what was sent are replayed by the framework once nothing is pending, text is not.
 */
export function keepEarlyText(): void {
  const document = inject(DOCUMENT);
  const timers = inject(Timers);
  const pending = inject(PendingTasks);
  const texts = new Map<TextField, string>();
  const remember = (field: TextField): unknown => field.closest(FROM_SERVER) && texts.set(field, field.value);

  for (const field of document.querySelectorAll<TextField>(TEXT_FIELDS)) {
    if (field.value !== field.defaultValue) remember(field);
  }
  document.addEventListener(
    'input',
    ({ target }) => (target as Element).matches(TEXT_FIELDS) && remember(target as TextField),
    { capture: true },
  );
  afterEveryRender(() => {
    for (const [field, text] of texts) {
      if (field.closest(FROM_SERVER)) continue;
      texts.delete(field);
      // Some forms write their first value one turn after the first render.
      if (!text) continue;
      // A form that was sent already must find its text.
      const end = pending.add();
      timers
        .nextTurn()
        .subscribe(() => writeBack(field, text))
        .add(end);
    }
  });
}

function writeBack(field: TextField, text: string): void {
  field.value = text;
  field.dispatchEvent(new Event('input', { bubbles: true }));
  if (field.ownerDocument.activeElement !== field) field.dispatchEvent(new Event('change', { bubbles: true }));
}
