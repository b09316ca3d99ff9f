import { FormControl, FormGroup, Validators } from '@angular/forms';
import type { Store } from '@ngxs/store';
import {
  collectFieldErrors,
  FieldFormArray,
  FieldFormControl,
  formValidity$,
  getFieldLabel,
  isFormValid,
} from './index';

const validators = Validators.required;
const store = { dispatch: () => undefined } as unknown as Store;

const makeForm = () =>
  new FormGroup({
    holder: new FieldFormControl('', 'accountHolder', 'Holder', { validators }),
    plain: new FormControl('', validators),
    street: new FieldFormArray([new FieldFormControl('', 'street1', null, { validators })], 'street', 'Street'),
    bank: new FormGroup({ iban: new FieldFormControl('', 'iban', null, { validators }) }),
    copy: new FieldFormControl('x', 'iban', 'IBAN'),
  });

describe('form validity', () => {
  it('names every invalid field and finds its label', () => {
    const form = makeForm();
    expect(collectFieldErrors(form, store)).toEqual({
      accountHolder: 'required',
      plain: 'required',
      street1: 'required',
      iban: 'required',
    });
    expect(
      ['accountHolder', 'street', 'iban', 'street1', 'nothing', null].map((name) => getFieldLabel(form, name)),
    ).toEqual(['Holder', 'Street', 'IBAN', null, null, null]);
  });

  it('is that of the fields and, if asked, of the form itself', () => {
    const form = makeForm();
    expect(isFormValid(form)).toBe(false);
    expect(isFormValid(form, false, true, true)).toBe(true);
    form.patchValue({ holder: 'x', plain: 'x', street: ['x'], bank: { iban: '' } });
    expect(isFormValid(form)).toBe(false);
    form.patchValue({ bank: { iban: 'x' } });
    expect(isFormValid(form)).toBe(true);
    form.addValidators(() => ({ mustMatch: true }));
    expect([isFormValid(form), isFormValid(form, true)]).toEqual([false, true]);
  });

  it('follows the entries', () => {
    const form = new FormGroup({ a: new FormControl('', validators) });
    const values: boolean[] = [];
    formValidity$(form).subscribe((isValid) => values.push(isValid));
    form.setValue({ a: 'x' });
    expect(values).toEqual([false, true]);
  });
});
