/*
 * Tests the date field inside a real form, with the modal service replaced by a mock that stands
 * for the picker. Each test gets its own page from `showPage` and plays one visit to the picker
 * per call of `close`, whose argument is the picker's result: a date, the dismissed marker or
 * undefined. The checks then read the control, the emitted changes and the arguments the mock
 * received.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { provideTranslateService } from '@ngx-translate/core';
import { provideStore } from '@ngxs/store';
import { ModalService } from '@app/interaction/modal/modal.service';
import { FieldFormControl, FormValidators } from '../model';
import { type DateChange, DateInputComponent } from './date-input.component';

const stored = new Date(2024, 2, 1);
const dismissed = { dismissed: true };

@Component({
  imports: [DateInputComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <form [formGroup]="form">
      <tlm-date-input name="day" [showClear]="showClear()" [max]="max()" (tlmChange)="changes.push($event)" />
    </form>
  `,
})
class Page {
  readonly showClear = signal(true);
  readonly max = signal<Date | null>(null);
  readonly changes: DateChange[] = [];
  readonly control = new FieldFormControl<Date | string>(stored, 'day', null, {
    updateOn: 'blur',
    validators: FormValidators.requiredWithAnonymisedValue(),
  });
  readonly form = new FormGroup({ day: this.control });
}

describe('DateInputComponent', () => {
  const openForResult = vi.fn();

  async function showPage() {
    TestBed.configureTestingModule({
      providers: [provideStore([]), provideTranslateService(), { provide: ModalService, useValue: { openForResult } }],
    });
    const fixture = TestBed.createComponent(Page);
    await fixture.whenStable();
    const button = fixture.nativeElement.querySelector('button') as HTMLButtonElement;
    const close = async (data: unknown) => {
      // Lets signals that the test has just set, such as `showClear`, reach the field's inputs
      // before the click opens the picker.
      await fixture.whenStable();
      openForResult.mockResolvedValueOnce(data);
      button.click();
      await fixture.whenStable();
      // The field marks a cleared control as dirty and touched only after 100 ms, so 110 ms are
      // waited; a shorter wait would check too early.
      await new Promise((resolve) => setTimeout(resolve, 110));
    };
    return { fixture, page: fixture.componentInstance, button, close };
  }

  it('writes a picked day at its midnight and forgets that the field was cleared before', async () => {
    const { page, close } = await showPage();
    await close(dismissed);
    expect(page.control).toMatchObject({ value: null, dirty: true, touched: true, status: 'INVALID' });
    // Picked at 14:30, expected at 00:00, because the field drops the time. It also makes the
    // control pristine before it sets the day, which undoes the dirty mark of the clearing above.
    await close(new Date(2024, 2, 5, 14, 30));
    expect(page.control).toMatchObject({ value: new Date(2024, 2, 5), dirty: false, status: 'VALID' });
    expect(page.changes.map((change) => change && change.detail.value)).toEqual([null, new Date(2024, 2, 5)]);
  });

  it('leaves its value after a gesture, the same day, and Cancel', async () => {
    const { page, close } = await showPage();
    await close(undefined);
    // 9:00 on the stored day becomes midnight, which equals the stored time, so the field returns
    // before it writes or emits. `toBe` below proves that even the `Date` object is the same one.
    await close(new Date(2024, 2, 1, 9));
    page.showClear.set(false);
    await close(dismissed);
    expect(page.control.value).toBe(stored);
    expect(page.changes).toEqual([]);
  });

  it('does not replace, nor seem to replace, a value that is no day', async () => {
    const { fixture, page, button, close } = await showPage();
    // A text is neither empty nor a `Date`, so the field refuses to overwrite it and has no day to
    // show on its button.
    page.control.setValue('end of the month');
    await close(new Date(2024, 2, 5));
    await fixture.whenStable();
    expect(page.control.value).toBe('end of the month');
    expect(button.textContent).not.toContain('2024');
  });

  it('starts the picker on the last day allowed when that is over, else on today', async () => {
    const { fixture, page, close } = await showPage();
    // The mock is shared by the tests and collects calls, so only the last one tells how the
    // picker was opened just now.
    const start = () => openForResult.mock.lastCall?.[0].componentProps.value as Date;
    page.control.setValue(null);
    await close(undefined);
    expect(start().toDateString()).toBe(new Date().toDateString());
    // A limit in the past: with no day selected, the picker starts on the earlier of limit and
    // today. Without a limit above, the default lies ten years ahead, so today was used.
    page.max.set(new Date(2006, 11, 31));
    await fixture.whenStable();
    await close(undefined);
    expect(start()).toEqual(new Date(2006, 11, 31));
  });
});
