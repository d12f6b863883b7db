import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import type { ArrivalPositionGroup } from '../../core/wire/catalogue';
import { ArrivalRunnerComponent } from './arrival-runner.component';

/** The finish of a race, the winner first. Runners that came in level share a box. */
@Component({
  selector: 'kq-arrival-row',
  imports: [ArrivalRunnerComponent, I18nPipe],
  template: `
    <ol [attr.aria-label]="'RESULTS.HORSERACING.ARRIVAL' | i18n">
      @for (place of arrival(); track place.position) {
        <li>
          @for (runner of place.runners; track runner) {
            @if (!$first) {
              <span>/ </span>
            }
            <kq-arrival-runner [number]="runner" />
          }
        </li>
      }
    </ol>
  `,
  styles: `
    @layer components {
      ol {
        display: flex;
        flex-wrap: wrap;
        gap: 0.25rem;
      }
      li {
        display: flex;
        align-items: center;
        gap: 0.25rem;
        block-size: 2.25rem;
        padding-inline: 0.25rem 0.5rem;
        border-radius: var(--radius-price);
        background: var(--surface-card);
        box-shadow: inset 0 0 0 1px var(--line);
      }
      li:first-child {
        background: var(--text);
        color: var(--surface-card);
        box-shadow: none;
      }
      @media (max-width: 359px) {
        li {
          padding-inline: 0.125rem 0.375rem;
        }
      }
    }
  `,
})
export class ArrivalRowComponent {
  readonly arrival = input<readonly ArrivalPositionGroup[]>();
}
