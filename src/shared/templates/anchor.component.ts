import { booleanAttribute, Component, DestroyRef, inject, input, type OnInit, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, EMPTY } from 'rxjs';
import type { ContentTemplate } from '../../core/wire/content';
import { TemplateHostDirective } from './template-host.directive';
import { TemplateServiceToken } from './templates-provider';
import { WALL } from './wall';

/** A place where the operator may show banners. Without a banner it is empty. */
@Component({
  selector: 'kq-anchor',
  imports: [TemplateHostDirective],
  template: `
    @for (template of templates(); track template) {
      <kq-template [type]="template.type" [inputs]="template.inputs" />
    }
  `,
  styles: WALL,
})
export class AnchorComponent implements OnInit {
  private readonly service = inject(TemplateServiceToken);
  private readonly destroyed = inject(DestroyRef);

  readonly anchor = input.required<string>();
  /** All current banners, not only the first. */
  readonly multiple = input(false, { transform: booleanAttribute });
  readonly hasAnchor = output<boolean>();
  protected readonly templates = signal<ContentTemplate[]>([]);

  ngOnInit(): void {
    this.service
      .getTemplatesForAnchor(this.anchor())
      .pipe(
        catchError(() => EMPTY),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe((templates) => {
        this.templates.set(this.multiple() ? templates : templates.slice(0, 1));
        this.hasAnchor.emit(templates.length > 0);
      });
  }
}
