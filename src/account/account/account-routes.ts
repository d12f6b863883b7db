import type { Route, Routes } from '@angular/router';
import { DirectMessageGuard } from '../../auth/session/guards/direct-message.guard';
import { FeatureGuard } from '../../core/routing/feature.guard';
import { OperatorFeature } from '../../core/wire/configuration-enumerations';
import { SectionTitleComponent } from '../../shared/widgets/section-title/section-title.component';
import { AccountLayoutComponent } from '../frame/account-layout.component';
import { AccountNavigationComponent } from '../frame/account-navigation.component';

/** A page of which only the name exists. */
const page = (path: string, title: string, more: Pick<Route, 'canActivate' | 'data'> = {}): Route => ({
  path,
  component: SectionTitleComponent,
  ...more,
  data: { title, ...more.data },
});

const ofFeature = (featureName: string) => ({ canActivate: [FeatureGuard], data: { featureName } });

/** Open to visitors too. */
const forEverybody = { allowAnonymous: true };

/** Beside the menu. All of them need a customer. */
const pagesInFrame: Routes = [
  { path: '', pathMatch: 'full', component: AccountNavigationComponent },
  page('deposit', 'ACCOUNT.DEPOSIT'),
  page('deposit/:provider', 'ACCOUNT.DEPOSIT'),
  page('loyalty', 'ACCOUNT.LOYALTY', ofFeature(OperatorFeature.Loyalty)),
  {
    path: 'informations',
    loadComponent: () => import('../informations/informations.component').then((page) => page.InformationsComponent),
  },
  {
    path: 'reset-password',
    loadComponent: () =>
      import('../reset-password/reset-password.component').then((page) => page.ResetPasswordComponent),
  },
  page('referral', 'ACCOUNT.REFERRAL'),
  {
    path: 'operations-history',
    loadComponent: () =>
      import('../history/operations-history.component').then((page) => page.OperationsHistoryComponent),
  },
  page('withdrawal', 'ACCOUNT.WITHDRAW'),
  page('withdrawal/:provider', 'ACCOUNT.WITHDRAW'),
  {
    path: 'payment-info',
    loadComponent: () => import('../frame/payment-info.component').then((page) => page.PaymentInfoComponent),
  },
  {
    path: 'history',
    ...ofFeature(OperatorFeature.BetHistory),
    loadComponent: () => import('../history/bet-history.component').then((page) => page.BetHistoryComponent),
  },
  {
    path: 'instant-games-history',
    loadComponent: () =>
      import('../history/instant-game-history.component').then((page) => page.InstantGameHistoryComponent),
  },
  {
    path: 'account-validation',
    loadComponent: () =>
      import('../account-validation/account-validation.component').then((page) => page.AccountValidationComponent),
  },
  page('direct-message', 'ACCOUNT.DIRECT_MESSAGE', {
    canActivate: [FeatureGuard, DirectMessageGuard],
    data: { featureName: OperatorFeature.DirectMessage },
  }),
  page('responsible-gambling', 'ACCOUNT.RESPONSIBLE_GAMBLING'),
  page('partners', 'ACCOUNT.PARTNERS', ofFeature('Partner')),
];

/** Every page below "myaccount". Those that say nothing else need a customer. */
export const accountRoutes: Routes = [
  { path: '', component: AccountLayoutComponent, children: pagesInFrame },
  {
    path: 'unlock',
    ...ofFeature(OperatorFeature.MFA),
    loadComponent: () => import('../unlock/account-unlock.component').then((page) => page.AccountUnlockComponent),
  },
  {
    path: 'registration',
    data: forEverybody,
    loadComponent: () => import('../registration/registration.component').then((page) => page.RegistrationComponent),
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'step1' },
      {
        path: 'step1',
        data: forEverybody,
        loadComponent: () => import('../registration/step1.component').then((page) => page.Step1Component),
      },
      {
        path: 'step2',
        data: forEverybody,
        loadComponent: () => import('../registration/step2.component').then((page) => page.Step2Component),
      },
    ],
  },
  {
    path: 'lost-password',
    data: forEverybody,
    loadComponent: () => import('../lost-password/lost-password.component').then((page) => page.LostPasswordComponent),
  },
  page('transaction-cancel', 'ACCOUNT.DEPOSIT'),
  page('transaction-fail', 'ACCOUNT.DEPOSIT'),
  page('transaction-success', 'ACCOUNT.DEPOSIT'),
];
