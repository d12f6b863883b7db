import { Component, input } from '@angular/core';
import type { ContentTemplate } from '../../core/wire/content';
import { TemplateHostDirective } from '../../shared/templates/template-host.directive';

/** One of the operator's templates, as a popin shows it: in a box of fixed size, up to the popin's edges. */
@Component({
  selector: 'kq-template-popin',
  imports: [TemplateHostDirective],
  template: `<kq-template [type]="template().type" [inputs]="template().inputs" />`,
  styles: `
    @layer components {
      :host {
        display: block;
        inline-size: 330px;
        max-inline-size: calc(100vw - 2rem);
        block-size: 423px;
        margin: -20px;
        overflow: hidden;
      }
      @media (min-width: 700px) {
        :host {
          inline-size: 360px;
          block-size: 332px;
        }
      }
    }
  `,
})
export class TemplatePopinComponent {
  readonly template = input.required<ContentTemplate>();
}
