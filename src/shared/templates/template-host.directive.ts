import {
  DestroyRef,
  Directive,
  inject,
  input,
  type OnInit,
  output,
  reflectComponentType,
  type Type,
  ViewContainerRef,
} from '@angular/core';
import { WINDOW } from '../../core/browser/window';
import { TemplateComponentRegistry } from './template-registry';

interface Failing {
  error?: { subscribe(listener: () => void): unknown };
}

/** Shows a banner right after this element. Later changes of the settings are not followed. */
@Directive({ selector: 'kq-template' })
export class TemplateHostDirective implements OnInit {
  private readonly registry = inject(TemplateComponentRegistry);
  private readonly place = inject(ViewContainerRef);
  private readonly destroyed = inject(DestroyRef);
  private readonly inBrowser = inject(WINDOW) !== null;

  readonly type = input.required<string>();
  readonly inputs = input<Record<string, unknown>>();
  /** The banner has nothing to show. */
  readonly error = output<true>();

  ngOnInit(): void {
    const view = this.registry.find(this.type());
    if (!view) return;
    if (!('load' in view)) return this.show(view);
    if (!this.inBrowser) return;
    view.load().then(
      (loaded) => this.destroyed.destroyed || this.show(loaded),
      () => this.destroyed.destroyed || this.error.emit(true),
    );
  }

  private show(view: Type<unknown>): void {
    const banner = this.place.createComponent(view);
    const settings = reflectComponentType(view)!.inputs.map(({ templateName }) => templateName);
    // The settings come from outside: none may replace a method of the view.
    for (const [name, value] of Object.entries(this.inputs() ?? {})) {
      if (settings.includes(name)) banner.setInput(name, value);
    }
    (banner.instance as Failing).error?.subscribe(() => this.error.emit(true));
  }
}
