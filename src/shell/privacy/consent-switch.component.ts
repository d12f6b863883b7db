import { Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { ToggleComponent } from '../../shared/controls/toggle/toggle.component';

/** The switch of one kind of cookies. A part of its own, so that the first question comes without the forms library. */
@Component({
  selector: 'kq-consent-switch',
  imports: [FormsModule, ToggleComponent],
  template: `<kq-toggle [label]="label()" [disabled]="fixed()" [(ngModel)]="consent" />`,
})
export class ConsentSwitchComponent {
  readonly label = input.required<string>();
  readonly fixed = input(false);
  readonly consent = model(true);
}
