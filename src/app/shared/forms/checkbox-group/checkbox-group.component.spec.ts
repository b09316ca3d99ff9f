/*
 * Takes a checkbox group in a plain form group through one long scenario: starting values, taps,
 * the error look and the disabled state. The steps build on one another, as each begins with the
 * boxes as the last one left them. One item has the code 0, so that a checked box with a falsy
 * code is told apart from an unchecked one, which holds false.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { provideTranslateService } from '@ngx-translate/core';
import { provideStore, Store } from '@ngxs/store';
import { FormUpdateFormValidation } from '@app/interaction/form/form.actions';
import { ModalService } from '@app/interaction/modal/modal.service';
import { SymbolicLinkService } from '@app/interaction/symbolic-links/symbolic-link.service';
import { FieldFormArray, FormValidators } from '../model';
import { CheckboxGroupComponent } from './checkbox-group.component';

@Component({
  imports: [CheckboxGroupComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <form [formGroup]="form">
      <tlm-checkbox-group name="choices" [items]="items" [value]="['B']" [disabled]="disabled()" />
    </form>
  `,
})
class Page {
  readonly disabled = signal(false);
  readonly items = [
    { code: 'A', title: 'a' },
    { code: 'B', title: 'b' },
    { code: 0, title: 'zero' },
  ];
  /**
   * The array starts empty; the group fills it with one control for each item.
   */
  readonly form = new FormGroup({
    choices: new FieldFormArray([], 'choices', null, { validators: FormValidators.hasOneChecked() }),
  });
}

describe('CheckboxGroupComponent', () => {
  it('holds the codes of what is checked, and false for the rest', async () => {
    TestBed.configureTestingModule({
      providers: [
        provideStore([]),
        provideTranslateService(),
        { provide: ModalService, useValue: {} },
        { provide: SymbolicLinkService, useValue: {} },
      ],
    });
    const page = TestBed.createComponent(Page);
    await page.whenStable();
    const { form, disabled } = page.componentInstance;
    const boxes = [...page.nativeElement.querySelectorAll('input')] as HTMLInputElement[];
    const hasErrorLook = () => boxes.map((box) => box.classList.contains('error'));

    // No store form is bound here, so the value input alone decides what is checked at the start.
    expect(form.value).toEqual({ choices: [false, 'B', false] });
    boxes[2].click();
    expect(form.value).toEqual({ choices: [false, 'B', 0] });
    boxes[1].click();
    boxes[2].click();
    await page.whenStable();
    expect(form.valid).toBe(false);
    // Nothing is checked and the form is invalid, but the boxes stay plain until validation is
    // requested.
    expect(hasErrorLook()).toEqual([false, false, false]);

    TestBed.inject(Store).dispatch(new FormUpdateFormValidation());
    await page.whenStable();
    expect(hasErrorLook()).toEqual([true, true, true]);
    // Checking a box meets the rule again and must clear the error look without another request.
    boxes[0].click();
    await page.whenStable();
    expect(hasErrorLook()).toEqual([false, false, false]);

    disabled.set(true);
    await page.whenStable();
    // Disabling keeps the choice: the first box is still checked from the last tap.
    expect(boxes.map(({ disabled, checked }) => [disabled, checked])).toEqual([
      [true, true],
      [true, false],
      [true, false],
    ]);
  });
});
