import { Component, signal } from '@angular/core';
import { provideValueControl, ValueControl } from '../value-control';

/** An on/off switch. */
@Component({
  selector: 'kq-toggle',
  providers: [provideValueControl(() => ToggleComponent)],
  template: `
    <button
      type="button"
      class="toggle"
      role="switch"
      data-control
      [class.active]="value()"
      [attr.aria-checked]="!!value()"
      [attr.aria-label]="label()"
      [disabled]="disabledByForm()"
      (click)="set(!value())"
    >
      <i class="icon kq-check" aria-hidden="true"></i>
      <i class="icon kq-times" aria-hidden="true"></i>
    </button>
  `,
  styleUrl: './toggle.component.css',
})
export class ToggleComponent extends ValueControl<boolean | null> {
  /** Null until the form or the customer has set it. */
  protected readonly value = signal<boolean | null>(null);

  writeValue(value: boolean | null | undefined): void {
    this.set(value ?? null);
  }

  protected set(value: boolean | null): void {
    if (value === this.value()) return;
    this.value.set(value);
    this.report(value);
  }
}
