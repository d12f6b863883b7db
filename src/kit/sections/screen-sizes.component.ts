import { Component } from '@angular/core';
import { MediaIfDirective, MediaIfNotDirective } from '../../shared/directives/media-if.directive';

@Component({
  selector: 'kq-kit-screen-sizes',
  imports: [MediaIfDirective, MediaIfNotDirective],
  template: `
    <h2>Screen sizes</h2>
    <p *kqMediaIf="'md'; ssr: true">Phones and tablets</p>
    <p *kqMediaIfNot="'md'; ssr: true">Desktops</p>
  `,
})
export class KitScreenSizesComponent {}
