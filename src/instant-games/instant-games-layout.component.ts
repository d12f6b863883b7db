import { Component } from '@angular/core';
import { SectionFrameComponent } from '../section-frame/section-frame.component';

/** Games are played without a slip, so their pages have the whole width. */
@Component({
  selector: 'kq-layout',
  imports: [SectionFrameComponent],
  template: `<kq-section-frame />`,
})
export class InstantGamesLayoutComponent {}
