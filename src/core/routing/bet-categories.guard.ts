import { inject, Injectable } from '@angular/core';
import type { CanMatch, Route } from '@angular/router';
import { OperatorConfigurationToken } from '../configuration/tokens';
import type { BetCategoryType } from '../wire/enumerations';

/** Why a section was refused. The router-events listener reacts to it. */
export class BetCategoriesError extends Error {
  readonly type = 'BetCategoriesError';
}

/** A section that sells bets loads only for an operator who sells them. */
@Injectable({ providedIn: 'root' })
export class BetCategoriesGuard implements CanMatch {
  private readonly operator = inject(OperatorConfigurationToken);

  canMatch(route: Route): boolean {
    const categories = route.data?.['betCategories'] as BetCategoryType[] | undefined;
    if (!categories) throw new BetCategoriesError('BetCategories must be defined for this route');
    if (!categories.some((category) => this.operator.betCategories.includes(category))) {
      throw new BetCategoriesError('UnAuthorized route betCategories');
    }
    return true;
  }
}
