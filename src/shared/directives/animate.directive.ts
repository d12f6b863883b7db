import { Directive, ElementRef, inject, input } from '@angular/core';

/** Every name under which browsers report that an animation has ended or begins again. */
const BOUNDARIES = [
  'animationiteration',
  'webkitAnimationIteration',
  'oAnimationIteration',
  'animationend',
  'webkitAnimationEnd',
  'oAnimationEnd',
];

/** Puts the class on the element so that its animation starts from the beginning, even if the class was there. */
export function restartAnimation(element: HTMLElement, className: string): void {
  element.classList.remove(className);
  void element.offsetWidth; // forces a reflow: the browser must see the element without the class
  element.classList.add(className);
}

/** Plays animations of the style sheet on its element: `animate` starts one, `stopAnimation` lets it end its round. */
@Directive({ selector: '[kqAnimate]', exportAs: 'kqAnimate' })
export class AnimateDirective {
  /** Names the animated thing, for the reader of the template. */
  readonly identifier = input<unknown>(undefined, { alias: 'kqAnimate' });
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private running?: { className: string; stopping: boolean };

  animate(className: string): void {
    this.end();
    this.running = { className, stopping: false };
    restartAnimation(this.element, className);
    for (const name of BOUNDARIES) this.element.addEventListener(name, this.onBoundary);
  }

  stopAnimation(): void {
    if (this.running) this.running.stopping = true;
  }

  private readonly onBoundary = (event: Event): void => {
    // Animations of elements inside report here too.
    if (event.target === this.element && this.running?.stopping) this.end();
  };

  private end(): void {
    if (!this.running) return;
    this.element.classList.remove(this.running.className);
    this.running = undefined;
    for (const name of BOUNDARIES) this.element.removeEventListener(name, this.onBoundary);
  }
}
