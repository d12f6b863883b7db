import { Component, DestroyRef, inject, ViewContainerRef } from '@angular/core';
import { WINDOW } from '../../../core/browser/window';
import { OpenPopins } from './open-popins.service';

/** Where popins are shown. The frame of every page holds one, and so does a page that stands without the frame. */
@Component({ selector: 'kq-popin-host', template: '' })
export class PopinHostComponent {
  constructor() {
    // A popin that the server had written would stay: the browser knows nothing of it.
    if (!inject(WINDOW)) return;
    inject(DestroyRef).onDestroy(inject(OpenPopins).placeIn(inject(ViewContainerRef)));
  }
}
