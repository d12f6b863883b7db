import { Component, computed, input } from '@angular/core';
import { ROULETTE_NUMBERS } from '../../core/wire/spin-and-win';

/** A number of the wheel in its colour, which is the same in every theme. */
@Component({
  selector: 'kq-roulette-item',
  template: '{{ number() }}',
  styles: `
    @layer components {
      :host {
        display: grid;
        place-items: center;
        min-inline-size: 0;
        block-size: 2.5rem;
        color: #fff;
        font-size: 1.1875rem;
        font-weight: var(--strong);
      }
      :host(.Red) {
        background: #c50303;
      }
      :host(.Black) {
        background: #020203;
      }
      :host(.Green) {
        background: #0a0;
      }
    }
  `,
  host: { '[class]': 'color()' },
})
export class RouletteItemComponent {
  readonly number = input.required<number>();
  protected readonly color = computed(() => ROULETTE_NUMBERS[this.number()]?.color ?? '');
}
