import { Directive, input } from '@angular/core';
import type { SafeHtml } from '@angular/platform-browser';

/**
 * Shows a text that holds markup. A plain text is cleaned by the framework, which leaves only simple marks; what
 * `ForeignMarkupService` has cleaned stays as it is. No other element of a template takes markup.
 */
@Directive({ selector: '[kqMarkup]', host: { '[innerHTML]': 'kqMarkup()' } })
export class MarkupDirective {
  readonly kqMarkup = input.required<SafeHtml | string | null | undefined>();
}
