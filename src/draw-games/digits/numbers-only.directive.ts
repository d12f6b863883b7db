import { Directive, ElementRef, inject, input, linkedSignal, output } from '@angular/core';

/** How a field takes what was typed, pasted or deleted. It answers what stands there from then on. */
export type NumberFormat = (typed: string, before: string) => string;

const wholeNumber: NumberFormat = (typed, before) => (/^\d*$/.test(typed) ? typed.replace(/^0+(?=\d)/, '') : before);

/**
 * A field for whole numbers. It judges what the field holds after each input, whatever key or menu that came from:
 * many keyboards name no keys.
 */
@Directive({
  selector: 'input[numbersOnly]',
  host: {
    type: 'text',
    inputmode: 'numeric',
    autocomplete: 'off',
    '[value]': 'numbersOnly()',
    '(focus)': 'isPastSeparator = false',
    '(input)': 'judge()',
  },
})
export class NumbersOnlyDirective {
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  /** What the field shows. */
  readonly numbersOnly = input.required<string>();
  readonly format = input(wholeNumber);
  readonly typed = output<string>();

  /** Keys can come faster than the page is drawn. */
  private readonly shown = linkedSignal(() => this.numbersOnly());

  /** Whoever types an amount of "1,5" wants no 15: what goes on behind a separator is refused with it. */
  protected isPastSeparator = false;

  protected judge(): void {
    const before = this.shown();
    const typed = this.field.value;
    const isAmount = this.format() === wholeNumber;
    const goesOn = !!before && typed.length > before.length && typed.startsWith(before);
    this.isPastSeparator = isAmount && goesOn && (this.isPastSeparator || /[.,]/.test(typed));
    const text = this.isPastSeparator ? before : this.format()(typed, before);
    if (this.field.value !== text) this.field.value = text;
    this.shown.set(text);
    if (text !== before) this.typed.emit(text);
  }
}
