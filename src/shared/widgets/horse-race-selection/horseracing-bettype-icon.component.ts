import { booleanAttribute, Component, computed, input } from '@angular/core';
import { isSeparatePool } from '../../../core/catalogue/horse-race-bet-types';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { betTypePicture } from './bet-type-picture';

@Component({
  selector: 'kq-horseracing-bettype-icon',
  imports: [I18nPipe],
  template: `
    @let name = 'HORSERACING.BETTYPE.' + betTypeId() | i18n;
    @let text = isSeparate() ? name + ' - ' + ('HORSERACING.ABOUT.MASSESEPAREE' | i18n) : name;
    <img [src]="picture()" [alt]="text" [title]="text" />
  `,
  styles: `
    @layer components {
      :host {
        display: inline-block;
      }
    }
  `,
})
export class HorseracingBettypeIconComponent {
  readonly betTypeId = input<number>();
  readonly booster = input(false, { transform: booleanAttribute });
  readonly iconUrl = input<string | null>();
  protected readonly picture = computed(() => betTypePicture(this.betTypeId() ?? 0, this.booster(), this.iconUrl()));
  protected readonly isSeparate = computed(() => isSeparatePool(this.betTypeId() ?? 0));
}
