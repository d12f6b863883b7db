import { Component, input } from '@angular/core';
import { KqPercentPipe } from '../../../core/translations/transforms/number.pipes';

/** A thin bar filled to a fraction, with the percentage above it. */
@Component({
  selector: 'kq-progress',
  imports: [KqPercentPipe],
  template: `
    @if (showPercentage()) {
      {{ value() | kqPercent }}
    }
    <div class="progress" [class.most]="value() > 0.5" [style.--share]="value()"><i></i></div>
  `,
  styles: `
    @layer components {
      :host {
        display: block;
      }
      .progress {
        block-size: 2px;
        border-radius: var(--progress-radius, 0);
        background: var(--line);
      }
      i {
        display: block;
        block-size: 100%;
        inline-size: calc(var(--share) * 100%);
        border-radius: inherit;
        background: var(--spread, var(--spread-some));
      }
      .most i {
        background: var(--spread, var(--spread-most));
      }
    }
  `,
})
export class ProgressComponent {
  /** From 0 to 1. */
  readonly value = input(0);
  readonly showPercentage = input(true);
}
