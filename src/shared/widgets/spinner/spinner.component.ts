import { Component, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { I18nService } from '../../../core/translations/i18n.service';

/** Three dots: something small is under way, a button's deed for instance. */
@Component({
  selector: 'kq-spinner',
  template: `<i></i><i></i><i></i>`,
  styles: `
    @layer components {
      :host {
        gap: 10%;
      }
      i {
        flex: 1;
        inline-size: auto;
        block-size: auto;
        aspect-ratio: 1;
      }
    }
  `,
  host: {
    class: 'spinner',
    role: 'status',
    '[attr.aria-label]': 'label()',
    '[style.inline-size.px]': 'width()',
  },
})
export class SpinnerComponent {
  /** Pixels over all three dots. */
  readonly width = input(25);
  protected readonly label = toSignal(inject(I18nService).translate('HORSERACING.RUNNER.MORE_INFORMATIONS.LOADING'));
}
