import { Component } from '@angular/core';

/** What went wrong, and what to do about it: `<kq-error-text>…</kq-error-text>`, below a field or above a button. */
@Component({
  selector: 'kq-error-text',
  template: `<i class="icon kq-round-warning" aria-hidden="true"></i><span><ng-content /></span>`,
  host: { class: 'error-text', role: 'alert' },
})
export class ErrorTextComponent {}
