import { Component } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { BetCodeCheckerComponent } from './bet-code-checker.component';

@Component({
  selector: 'kq-bet-code-home',
  imports: [BetCodeCheckerComponent, I18nPipe],
  template: `
    <h1 class="cdk-visually-hidden">{{ 'NAV.BETCODE' | i18n }}</h1>
    <kq-bet-code-checker />
  `,
  styles: `
    @layer components {
      :host {
        display: block;
      }
    }
  `,
})
export class BetCodeHomeComponent {}
