import { Component, input } from '@angular/core';
import { CurrencyComponent } from '../../shared/widgets/currency/currency.component';

/** An instrument above what it pays. */
@Component({
  selector: 'kq-rondivo-instrument',
  imports: [CurrencyComponent],
  template: `
    <img alt="" width="56" height="56" [src]="imgSrc()" />
    <kq-currency [value]="gainValue()" />
  `,
  styles: `
    @layer components {
      :host {
        display: grid;
        justify-items: center;
        gap: 0.25rem;
        font-size: var(--text-2xs);
        font-weight: var(--strong);
        font-stretch: 80%;
      }
      img {
        inline-size: 2.25rem;
        block-size: auto;
      }
      @media (min-width: 700px) {
        :host {
          font-size: var(--text-sm);
          font-stretch: 100%;
        }
        img {
          inline-size: 3.5rem;
        }
      }
      @media (min-width: 1024px) {
        :host {
          grid-template-columns: 3.5rem 1fr;
          align-items: center;
          justify-items: start;
          column-gap: 1rem;
          font-size: var(--text-xl);
        }
        kq-currency {
          justify-self: end;
        }
      }
    }
  `,
})
export class RondivoInstrumentComponent {
  readonly imgSrc = input.required<string>();
  readonly gainValue = input.required<number>();
}
