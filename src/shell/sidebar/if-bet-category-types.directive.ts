import { Directive, inject, input, type OnInit, TemplateRef, ViewContainerRef } from '@angular/core';
import { OperatorConfigurationToken } from '../../core/configuration/tokens';
import type { BetCategoryType } from '../../core/wire/enumerations';

/** Renders its content when the operator sells one of the categories. Decided once. */
@Directive({ selector: '[kqIfBetCategoryTypes]' })
export class IfBetCategoryTypesDirective implements OnInit {
  private readonly operator = inject(OperatorConfigurationToken);
  private readonly template = inject(TemplateRef);
  private readonly place = inject(ViewContainerRef);

  readonly betCategories = input.required<readonly BetCategoryType[]>({ alias: 'kqIfBetCategoryTypes' });

  ngOnInit(): void {
    const sold = this.betCategories().some((category) => this.operator.betCategories.includes(category));
    if (sold) this.place.createEmbeddedView(this.template);
  }
}
