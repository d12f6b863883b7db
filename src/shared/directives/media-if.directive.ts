import {
  booleanAttribute,
  ChangeDetectorRef,
  DestroyRef,
  Directive,
  inject,
  input,
  type OnInit,
  TemplateRef,
  ViewContainerRef,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MediaService, MediaSize } from '../../core/browser/media.service';
import { ScreenVariants, type VariantRange } from './screen-variants.service';

export type MediaSizeName = keyof typeof MediaSize;

/**
 * Keeps its content while the screen has a fitting size. The server does not know the screen: it renders
 * the content if the flag says so, and a media query hides it where it does not fit.
 */
@Directive()
abstract class ScreenSizeDirective implements OnInit {
  private readonly media = inject(MediaService, { optional: true });
  private readonly variants = inject(ScreenVariants);
  private readonly view = inject(ChangeDetectorRef);
  private readonly container = inject(ViewContainerRef);
  private readonly content = inject<TemplateRef<unknown>>(TemplateRef);
  private readonly destroyRef = inject(DestroyRef);

  protected abstract readonly range: VariantRange;
  protected abstract readonly sizeName: () => MediaSizeName;
  protected abstract readonly onServer: () => boolean;
  protected abstract fits(size: MediaSize, limit: MediaSize): boolean;

  ngOnInit(): void {
    const name = this.sizeName();
    if (this.media) {
      this.media.media$
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe((size) => this.show(this.fits(size, MediaSize[name])));
    } else if (this.onServer()) {
      this.variants.add(this.container.createEmbeddedView(this.content), this.range, name);
    }
  }

  private show(fitting: boolean): void {
    if (fitting === this.container.length > 0) return;
    if (fitting) this.container.createEmbeddedView(this.content);
    else this.container.clear();
    this.view.markForCheck();
  }
}

/** On screens up to the named size: `*kqMediaIf="'md'; ssr: true"`. */
@Directive({ selector: '[kqMediaIf]' })
export class MediaIfDirective extends ScreenSizeDirective {
  readonly sizeName = input.required<MediaSizeName>({ alias: 'kqMediaIf' });
  readonly kqMediaIfSsr = input(false, { transform: booleanAttribute });
  protected readonly onServer = this.kqMediaIfSsr;
  protected readonly range = 'up-to';

  protected fits(size: MediaSize, limit: MediaSize): boolean {
    return size <= limit;
  }
}

/** On screens above the named size: `*kqMediaIfNot="'md'; ssr: true"`. */
@Directive({ selector: '[kqMediaIfNot]' })
export class MediaIfNotDirective extends ScreenSizeDirective {
  readonly sizeName = input.required<MediaSizeName>({ alias: 'kqMediaIfNot' });
  readonly kqMediaIfNotSsr = input(false, { transform: booleanAttribute });
  protected readonly onServer = this.kqMediaIfNotSsr;
  protected readonly range = 'above';

  protected fits(size: MediaSize, limit: MediaSize): boolean {
    return size > limit;
  }
}
