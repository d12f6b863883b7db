import { Component } from '@angular/core';

/** Each letter with its place and the second at which it starts to rise. */
const LETTERS = [
  { row: 'WORK IN', y: 90, starts: [0.5, 0.55, 0.575, 0.6, 0, 0.625, 0.655] },
  { row: 'PROGRESS', y: 190, starts: [0.675, 0.7, 0.725, 0.755, 0.775, 0.8, 0.825, 0.855] },
].flatMap(({ row, y, starts }) =>
  [...row].map((letter, index) => ({ letter, x: 250 + (index - (row.length - 1) / 2) * 60, y, start: starts[index]! })),
);

/** Stands on a page that is still being made. */
@Component({
  selector: 'kq-work-in-progress',
  template: `
    <svg viewBox="0 -20 500 220" role="img" aria-label="Work in progress">
      @for (letter of letters; track $index) {
        <text [attr.x]="letter.x" [attr.y]="letter.y" [style.animation-delay.s]="letter.start">
          {{ letter.letter }}
        </text>
      }
    </svg>
  `,
  styles: `
    @layer components {
      :host {
        display: grid;
        place-items: center;
      }
      svg {
        inline-size: 80%;
        max-inline-size: 500px;
        fill: currentColor;
        font-size: 60px;
        font-weight: var(--strong);
        text-anchor: middle;
      }
      text {
        animation: letter-rise 1s both;
      }
      @keyframes letter-rise {
        from {
          opacity: 0;
          transform: translateY(2em);
        }
      }
    }
  `,
})
export class WorkInProgressComponent {
  protected readonly letters = LETTERS;
}
