import { AccountLockReason, AccountNotValidatedError } from '../../auth/session/guards/direct-message.guard';
import { AuthenticationError } from '../../auth/session/guards/auth.guard';
import { NotAuthenticatedError } from '../../auth/session/guards/authenticated.guard';
import { BetCategoriesError } from '../../core/routing/bet-categories.guard';
import type { OperatorConfiguration } from '../../core/wire/operator-configuration';

/** The page shown in place of one that a guard refused; null when there is none. */
export function insteadOfRefused(
  failure: unknown,
  { features, betCategories }: Pick<OperatorConfiguration, 'features' | 'betCategories'>,
): string | null {
  if (failure instanceof NotAuthenticatedError) return '/sports';
  if (failure instanceof AuthenticationError) return '/login';
  if (failure instanceof AccountNotValidatedError) {
    return failure.message === AccountLockReason.Locked ? '/myaccount/unlock' : '/myaccount/registration/step2';
  }
  if (failure instanceof BetCategoriesError) return betCategories.includes(features.defaultBetCategory) ? '/' : null;
  return null;
}
