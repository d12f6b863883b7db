import { computed, Directive, input } from '@angular/core';
import { OutsideWidgetBase } from './outside-widget-base';

/** A widget of live scores. Its service has two interfaces, of which an operator uses one. */
@Directive()
export abstract class LiveScoreBase extends OutsideWidgetBase {
  /** The service's own name for what the widget shows. */
  readonly preEventOrLiveConfigValue = input<unknown>();
  protected override readonly scriptId = 'STATSCORE_LMP_GENERATOR_SCRIPT';
  protected readonly cleanedSourceRef = computed(() => this.sourceRef()?.replace(/BR-|LS-/gi, ''));
}
