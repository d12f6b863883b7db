import { Component } from '@angular/core';
import { ThemeSelectorComponent } from '../../shell/theme-selector/theme-selector.component';

@Component({
  selector: 'kq-kit-themes',
  imports: [ThemeSelectorComponent],
  template: `
    <h2>Themes</h2>
    <kq-theme-selector />
  `,
})
export class KitThemesComponent {}
