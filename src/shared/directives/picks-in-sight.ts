import { computed, Directive, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { OddsPreviewerService, OddsPreviewerState } from '../../core/odds/odds-previewer.service';

/**
 * Tells the layout of the section, as long as there are picks, that on phones their bar stands where the round button of
 * the slip was. Call it where a class's fields begin.
 */
export function keepInSight(hasPicks: () => boolean): void {
  const previewer = inject(OddsPreviewerService);
  const { Closed, SelectionStakesOpened } = OddsPreviewerState;
  effect((onCleanup) => {
    if (!hasPicks()) return;
    previewer.raiseOddsPreviewerVisibilityChanged(SelectionStakesOpened);
    onCleanup(() => previewer.raiseOddsPreviewerVisibilityChanged(Closed));
  });
}

/** For such a layout: its styles say how far the button moves, in `--slip-icon-shift`. */
@Directive({ host: { '[class.odds-previewer-visible]': 'hasPicks()' } })
export class PicksInSightDirective {
  private readonly previewer = toSignal(inject(OddsPreviewerService).oddsPreviewerVisibilityChanged$);
  protected readonly hasPicks = computed(() => !!this.previewer());
}
