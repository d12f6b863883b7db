import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { conditionsText } from './conditions-text';

/** Which horses may run, and under which conditions. */
@Component({
  selector: 'kq-popin-race-conditions',
  imports: [I18nPipe],
  template: `
    <h2>{{ 'HORSERACING.RACE_DETAILS.CONDITIONS' | i18n }}</h2>
    <h3>{{ name() }}</h3>
    <p>{{ text() }}</p>
  `,
  styles: `
    @layer components {
      :host {
        display: grid;
        gap: var(--space-2);
        max-inline-size: 30rem;
      }
      h2 {
        padding-inline-end: 2rem;
      }
    }
  `,
})
export class PopinRaceConditionsComponent {
  readonly description = input.required<string>();
  readonly name = input.required<string>();
  protected readonly text = computed(() => conditionsText(this.description(), this.name()));
}
