/*
 * Runs a form with text, phone and checkbox fields against a real store, to check what passes
 * between the inputs, the controls and the store's copy. Every test starts with a page attached to
 * the document, while spies supply the phone's countries. The helpers play both sides: one types
 * into a field as a participant would, another writes an answer into the stored model. The last
 * test destroys its page and makes a second one on the same store.
 */
import { ChangeDetectionStrategy, Component, Injectable, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { provideTranslateService } from '@ngx-translate/core';
import { UpdateFormValue, withNgxsFormPlugin } from '@ngxs/form-plugin';
import { provideStore, State, Store } from '@ngxs/store';
import { ModalService } from '@app/interaction/modal/modal.service';
import { SymbolicLinkService } from '@app/interaction/symbolic-links/symbolic-link.service';
import { CheckboxGroupComponent } from '../checkbox-group/checkbox-group.component';
import { FormFacade } from '../form.facade';
import { InputComponent } from '../input/input.component';
import { FieldFormArray, FieldFormControl, formValidity$ } from '../model';
import { PhoneInputComponent } from '../phone-input/phone-input.component';
import { StoreFormDirective } from './store-form.directive';

/**
 * The least that the form binding needs: an empty slot at order.form, in which the plugin keeps
 * the model.
 */
@State({ name: 'order', defaults: { form: {} } })
@Injectable()
class OrderState {}

const topics = [
  { code: 1, title: 'Prices' },
  { code: 2, title: 'Plans' },
];

@Component({
  imports: [CheckboxGroupComponent, InputComponent, PhoneInputComponent, ReactiveFormsModule, StoreFormDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (isShown()) {
      <form [formGroup]="form" tlmStoreForm="order.form">
        <tlm-input name="one" type="number" inputMode="numeric" />
        <tlm-input name="two" type="number" inputMode="numeric" />
        <tlm-phone-input name="phone" />
        <tlm-checkbox-group name="topics" [items]="topics" />
      </form>
    }
  `,
})
class Page {
  readonly isShown = signal(true);
  readonly topics = topics;
  /**
   * With updateOn set to blur, a control takes over typed text only when its field is left. The
   * topics start without controls; the checkbox group adds one for each item.
   */
  readonly form = new FormGroup({
    one: new FieldFormControl('', 'one', null, { updateOn: 'blur' }),
    two: new FieldFormControl('', 'two', null, { updateOn: 'blur' }),
    phone: new FieldFormControl('', 'phone', null, { updateOn: 'blur' }),
    topics: new FieldFormArray([], 'topics'),
  });
}

describe('fields of a form in the store', () => {
  const countries = signal([
    { code: 'CH', title: 'Switzerland', titleNote: '+41' },
    { code: 'GB', title: 'United Kingdom', titleNote: '+44' },
  ]);
  let page: ComponentFixture<Page>;

  const showPage = async () => {
    page = TestBed.createComponent(Page);
    // Focus and blur work only on elements in the document, and these tests depend on fields being
    // entered and left.
    document.body.append(page.nativeElement);
    await page.whenStable();
  };
  const field = (name: string): HTMLInputElement => page.nativeElement.querySelector(`input[name=${name}]`);
  // Plays typing as focus, the new text and one input event. The field is not left, so a test has
  // to blur it where that matters.
  const type = (name: string, text: string) => {
    field(name).focus();
    field(name).value = text;
    field(name).dispatchEvent(new InputEvent('input', { inputType: 'insertText', data: text.at(-1), bubbles: true }));
  };
  const model = () => TestBed.inject(Store).selectSnapshot((state) => state.order.form.model);
  // The answer is laid over the store's present model, so every field it does not name is written
  // back as the store holds it, even if the form is already ahead.
  const answer = (value: object) =>
    TestBed.inject(Store).dispatch(new UpdateFormValue({ path: 'order.form', value: { ...model(), ...value } }));

  beforeEach(async () => {
    TestBed.configureTestingModule({
      providers: [
        provideStore([OrderState], withNgxsFormPlugin()),
        provideTranslateService(),
        { provide: ModalService, useValue: {} },
        { provide: SymbolicLinkService, useValue: {} },
      ],
    });
    const facade = TestBed.inject(FormFacade);
    // Replaced before the page is made, so that its fields meet the spies from the start.
    vi.spyOn(facade, 'offerPhoneCountries').mockReturnValue(countries);
    vi.spyOn(facade, 'getDefaultCountry').mockReturnValue({ code: 'CH', name: 'Switzerland' });
    await showPage();
  });
  afterEach(() => page.nativeElement.remove());

  it('keep what is typed while the answer to another entry arrives, and hand it over when they are left', async () => {
    type('one', '12');
    field('one').blur();
    type('two', '345');
    // The second field has not been left yet. The answer must change the first to 11 without
    // touching the 345 being typed.
    answer({ one: 11 });
    await page.whenStable();
    expect([field('one').value, field('two').value]).toEqual(['11', '345']);
    // No waiting between this and the next answer: if 345 reached the store any later, the answer
    // would carry the old value and overwrite it.
    field('two').blur();
    // Nothing may come between the form and the store: the next answer writes the store's copy back.
    answer({ one: 10 });
    await page.whenStable();
    expect([field('one').value, field('two').value]).toEqual(['10', '345']);
    expect(page.componentInstance.form.value).toMatchObject({ one: 10, two: '345' });
    // Writing the store's copy back must not take away the mark that the participant changed the
    // field.
    expect(page.componentInstance.form.controls.two.dirty).toBe(true);
  });

  it('count as filled in while they are typed, so that a button is there before they are left', () => {
    const { form } = page.componentInstance;
    [form.controls.one, form.controls.two].forEach((control) => {
      control.setValidators(Validators.required);
      control.updateValueAndValidity();
    });
    const seen: boolean[] = [];
    const validity = formValidity$(form).subscribe((isValid) => seen.push(isValid));
    type('one', '12');
    // The second field is still empty and required, so one entry is not enough.
    expect(seen.at(-1)).toBe(false);
    field('one').blur();
    type('two', '3');
    expect(seen.at(-1)).toBe(true);
    type('two', '');
    expect(seen.at(-1)).toBe(false);
    validity.unsubscribe();
  });

  it('are filled in from outside without being left', async () => {
    // Neither focus nor an input type comes with this event, unlike in the typing helper, so the
    // value has to reach the control at once and without a blur.
    field('one').value = '7';
    field('one').dispatchEvent(new Event('input', { bubbles: true }));
    expect(page.componentInstance.form.value.one).toBe('7');
  });

  it('bring back the country and the choices when their page is made anew', async () => {
    // The phone field adds this control itself, so the type of the form does not know it and it is
    // looked up by a path.
    page.componentInstance.form.get(['phone_COUNTRY'])?.setValue('GB');
    (page.nativeElement.querySelectorAll('[type=checkbox]')[1] as HTMLInputElement).click();
    // The store's copy may trail the form, so the page is destroyed only once both choices are
    // there. An unchecked topic is false, a checked one its code: [false, 2].
    await vi.waitFor(() => expect(model()).toMatchObject({ phone_COUNTRY: 'GB', topics: [false, 2] }));
    page.destroy();
    // The new form starts with no country control and no topics, so GB instead of the default CH
    // must come from what was kept.
    await showPage();
    expect(page.componentInstance.form.getRawValue()).toMatchObject({ phone_COUNTRY: 'GB', topics: [false, 2] });
  });
});
