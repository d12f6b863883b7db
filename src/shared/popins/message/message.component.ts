import {
  Component,
  computed,
  inputBinding,
  input,
  type OnInit,
  output,
  outputBinding,
  reflectComponentType,
  viewChild,
  ViewContainerRef,
} from '@angular/core';
import type { ComponentPopinRequest } from '../../../core/popins/popin-request';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { MarkupDirective } from '../../foreign/markup.directive';

/** What a message is: its look, its icon and how a screen reader tells of it. */
const KINDS = {
  info: { look: 'message', icon: 'kq-infos', role: 'status' },
  success: { look: 'message success', icon: 'kq-checked', role: 'status' },
  warning: { look: 'message warning', icon: 'kq-warning', role: 'status' },
  error: { look: 'message error', icon: 'kq-round-warning', role: 'alert' },
  /** A fault of the field above it. */
  field: { look: 'error-text', icon: 'kq-round-warning', role: 'alert' },
  /** The box of a popin. */
  popin: { look: 'popin', icon: '', role: 'dialog' },
} as const;

/**
 * A line or a box that holds a text, a view or whatever is put inside. A click on the text arrives as the usual
 * `click`; a click on the close icon does not.
 */
@Component({
  selector: 'kq-message',
  imports: [I18nPipe, MarkupDirective],
  template: `
    @if (shown().icon; as icon) {
      <i class="icon {{ icon }}" aria-hidden="true"></i>
    }
    <ng-container #place />
    <ng-content />
    @if (message(); as text) {
      <div class="text" [kqMarkup]="text"></div>
    }
    @if (displayClose()) {
      <button
        type="button"
        class="icon-button close"
        [attr.aria-label]="'COMMON.CLOSE' | i18n"
        (click)="$event.stopPropagation(); close.emit(undefined)"
      >
        <i class="icon kq-close" aria-hidden="true"></i>
      </button>
    }
  `,
  styleUrl: './message.component.css',
  host: { '[class]': 'shown().look', '[attr.role]': 'shown().role' },
})
export class MessageComponent implements OnInit {
  readonly message = input<string | null>();
  readonly displayClose = input(true);
  readonly component = input<Pick<ComponentPopinRequest, 'component' | 'props'>>();
  readonly kind = input<keyof typeof KINDS>('info');
  readonly close = output<unknown>();

  protected readonly shown = computed(() => KINDS[this.kind()]);
  private readonly place = viewChild.required('place', { read: ViewContainerRef });

  ngOnInit(): void {
    const request = this.component();
    if (!request) return;
    const { component, props } = request;
    const closes = reflectComponentType(component)?.outputs.some(({ templateName }) => templateName === 'close');
    this.place().createComponent(component, {
      bindings: [
        ...Object.entries(props ?? {}).map(([name, value]) => inputBinding(name, () => value)),
        ...(closes ? [outputBinding('close', (value: unknown) => this.close.emit(value))] : []),
      ],
    });
  }
}
