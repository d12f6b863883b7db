import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { DepositSituations } from './deposit-situation.service';
import { loadProviderPage } from './provider-page';
import { ProviderPageComponent } from './provider-page.component';

/** The page of one way to deposit. */
@Component({
  selector: 'kq-deposit-provider-loader',
  imports: [ProviderPageComponent],
  template: `<kq-provider-page [page]="page" />`,
})
export class DepositProviderLoaderComponent {
  private readonly situations = inject(DepositSituations);
  protected readonly page = loadProviderPage(
    'deposit',
    ({ deposit, depositPartner }, { isPartner }) => (isPartner ? depositPartner : deposit),
    () => this.situations.get().pipe(map(({ refusal, providers }) => ({ isAllowed: !refusal, providers }))),
  );
}
