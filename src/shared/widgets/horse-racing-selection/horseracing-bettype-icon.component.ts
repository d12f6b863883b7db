import { booleanAttribute, Component, computed, input } from '@angular/core';
import { betTypePicture } from './bet-type-picture';

@Component({
  selector: 'kq-horseracing-bettype-icon',
  template: `<img [src]="picture()" alt="Bet types" />`,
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
}
