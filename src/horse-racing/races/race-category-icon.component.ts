import { Component, computed, input } from '@angular/core';
import type { HorseRacingRaceCategoryType } from '../../core/wire/enumerations';

/** The picture of a kind of race. Kinds without one leave the place empty. */
@Component({
  selector: 'kq-horseracing-racecategorytype-icon',
  template: `<i class="icon" [class]="icon()" aria-hidden="true"></i>`,
})
export class HorseracingRacecategorytypeIconComponent {
  readonly type = input.required<HorseRacingRaceCategoryType>();
  protected readonly icon = computed(() => `kqhr-horseracing-${this.type().toLowerCase()}`);
}
