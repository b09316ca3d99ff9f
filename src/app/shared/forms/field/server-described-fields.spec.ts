import { ChangeDetectionStrategy, Component, signal, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type AbstractControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { provideTranslateService } from '@ngx-translate/core';
import { provideStore } from '@ngxs/store';
import { ModalService } from '@app/interaction/modal/modal.service';
import { SymbolicLinkService } from '@app/interaction/symbolic-links/symbolic-link.service';
import { CheckboxGroupComponent } from '../checkbox-group/checkbox-group.component';
import { FormFacade } from '../form.facade';
import { IconRadioGroupComponent } from '../icon-radio-group/icon-radio-group.component';
import { InputComponent } from '../input/input.component';
import { FieldFormArray, FieldFormControl, FormValidators } from '../model';
import { PhoneInputComponent } from '../phone-input/phone-input.component';
import { RadioGroupComponent } from '../radio-group/radio-group.component';
import { SelectComponent } from '../select/select.component';

const years = [
  { code: 2025, title: 'Last year' },
  { code: 2026, title: 'This year' },
];

const createForm = (street: string) =>
  new FormGroup<Record<string, AbstractControl>>({
    'home.street': new FieldFormControl(street, 'home.street'),
    'home.phone': new FieldFormControl('', 'home.phone'),
    'tax.year': new FieldFormControl('2026', 'tax.year'),
    topics: new FieldFormArray([], 'topics'),
  });

@Component({
  imports: [
    CheckboxGroupComponent,
    InputComponent,
    PhoneInputComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    SelectComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <form [formGroup]="form()">
      <tlm-input name="home.street" [disabled]="isReadonly()" />
      <tlm-phone-input name="home.phone" />
      <tlm-select name="tax.year" [optionList]="years" />
      <tlm-radio-group name="tax.year" [items]="years" />
      <tlm-checkbox-group name="topics" [items]="[years[0]]" />
      <p>and</p>
      <tlm-checkbox-group name="topics" [items]="[years[1]]" />
    </form>
  `,
})
class ServerForm {
  readonly years = years;
  readonly isReadonly = signal(false);
  readonly form = signal(createForm('Lakeside 1'));
}

@Component({
  imports: [InputComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<form [formGroup]="form"><tlm-input name="document" [displayValue]="masked()" /></form>`,
})
class MaskedPage {
  readonly masked = signal<string | null | undefined>('•••• 4821');
  readonly control = new FieldFormControl<string>(null, 'document', null, {
    validators: FormValidators.requiredWithAnonymisedValue(),
  });
  readonly form = new FormGroup({ document: this.control });
}

@Component({
  imports: [IconRadioGroupComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<form [formGroup]="form"><tlm-icon-radio-group formControlName="rating" [items]="items" /></form>`,
})
class RatingPage {
  readonly items = [
    { code: 1, title: 'sad-face' },
    { code: 2, title: 'Excellent' },
  ];
  readonly form = new FormGroup({ rating: new FieldFormControl<string | number>('1') });
}

async function show<T>(page: Type<T>) {
  TestBed.configureTestingModule({
    providers: [
      provideStore([]),
      provideTranslateService(),
      { provide: ModalService, useValue: {} },
      { provide: SymbolicLinkService, useValue: {} },
    ],
  });
  vi.spyOn(TestBed.inject(FormFacade), 'offerPhoneCountries').mockReturnValue(signal([]));
  vi.spyOn(TestBed.inject(FormFacade), 'getDefaultCountry').mockReturnValue(null);
  const fixture = TestBed.createComponent(page);
  await fixture.whenStable();
  const find = <E extends HTMLElement>(selector: string) =>
    [...fixture.nativeElement.querySelectorAll(selector)] as E[];
  return { fixture, page: fixture.componentInstance, find };
}

describe('a form that the server describes', () => {
  it('has names with dots, codes that are numbers, and a choice spread over the text', async () => {
    const { page, fixture, find } = await show(ServerForm);
    const [street] = find<HTMLInputElement>('input[name="home.street"]');
    expect(street.value).toBe('Lakeside 1');
    expect(Object.keys(page.form().controls)).toContain('home.phone_COUNTRY');
    expect(find('tlm-select[name="tax.year"] .title')[0].textContent?.trim()).toBe('This year');

    const radios = find<HTMLInputElement>('tlm-radio-group input');
    expect(radios.map(({ checked }) => checked)).toEqual([false, true]);
    radios[0].click();
    expect(page.form().controls['tax.year'].value).toBe(2025);

    const boxes = find<HTMLInputElement>('tlm-checkbox-group input');
    boxes[1].click();
    await fixture.whenStable();
    expect(boxes.map(({ checked }) => checked)).toEqual([false, true]);
    expect(page.form().controls['topics'].value).toEqual([false, 2026]);
  });

  it('takes the place of another one under fields that stay', async () => {
    const { page, fixture, find } = await show(ServerForm);
    page.isReadonly.set(true);
    await fixture.whenStable();
    const old = page.form();
    page.form.set(createForm('Hillside 2'));
    await fixture.whenStable();
    const [street] = find<HTMLInputElement>('input[name="home.street"]');
    expect([street.value, street.disabled]).toEqual(['Hillside 2', true]);
    find<HTMLInputElement>('tlm-radio-group input')[0].click();
    find<HTMLInputElement>('tlm-checkbox-group input')[0].click();
    expect(page.form().getRawValue()).toMatchObject({ 'tax.year': 2025, topics: [2025, false] });
    expect(old.getRawValue()).toMatchObject({ 'tax.year': '2026', topics: [false, false] });
  });

  it('limits a day by the day, whatever time its bounds have', () => {
    const at = (day: number, hour = 0) => new Date(2026, 2, day, hour);
    const isValid = (day: number) =>
      new FieldFormControl(at(day), null, null, { validators: FormValidators.minMax(at(2, 14), at(4, 9)) }).valid;
    expect([1, 2, 4, 5].map(isValid)).toEqual([false, true, true, false]);
  });

  it('shows the titles of a graphic choice that has no pictures', async () => {
    const { page, find } = await show(RatingPage);
    expect(find('label').map((label) => [!!label.querySelector('tlm-icon'), label.textContent?.trim()])).toEqual([
      [true, ''],
      [false, 'Excellent'],
    ]);
    const radios = find<HTMLInputElement>('input');
    expect(radios.map(({ checked }) => checked)).toEqual([true, false]);
    radios[1].click();
    expect(page.form.value.rating).toBe(2);
  });
});

describe('a masked value', () => {
  it('goes with the input that gave it', async () => {
    const { page, fixture, find } = await show(MaskedPage);
    const placeholder = () => find<HTMLInputElement>('input')[0].placeholder;
    expect([placeholder(), page.control.valid]).toEqual(['•••• 4821', true]);
    page.masked.set(undefined);
    await fixture.whenStable();
    expect([placeholder(), page.control.valid]).toEqual(['', false]);
  });

  it('stays when an answer leaves out the value itself', () => {
    const control = new FieldFormControl<string>(null, null, null, {
      validators: [FormValidators.requiredWithAnonymisedValue()],
      displayValue: '•••• 4821',
    });
    new FormGroup({ document: control }).patchValue({ document: undefined });
    expect(control).toMatchObject({ displayValue: '•••• 4821', valid: true, value: null });
  });
});
