import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FieldDirective } from './field.directive';

@Component({
  imports: [FieldDirective],
  template: `
    <div kqField><span class="label">Login</span><input /></div>
    <div kqField>
      <label for="birthdate">Date of birth</label>
      <div role="group" data-control><input aria-label="Day" /><input aria-label="Month" /></div>
    </div>
  `,
})
class FormComponent {}

it('a label leads to a field, the first of a group, and no id is empty', () => {
  const view = TestBed.createComponent(FormComponent);
  view.detectChanges();
  const page = view.nativeElement as HTMLElement;
  expect(page.querySelector('label')!.control?.getAttribute('aria-label')).toBe('Day');
  expect(page.querySelector('[role=group]')!.getAttribute('aria-labelledby')).toBe(page.querySelector('label')!.id);
  expect(page.querySelectorAll('[id=""]')).toHaveLength(0);
});
