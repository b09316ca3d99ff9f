import { FormArray, FormControl, FormGroup, type ValidatorFn } from '@angular/forms';
import { emailValidator, FieldFormControl, FormValidators } from './index';

const {
  minLength,
  exactLength,
  hasUpperCase,
  hasDigit,
  minMax,
  hasOneChecked,
  mustMatch,
  mustStartWith,
  mustMatchValidationExpression,
} = FormValidators;

const errorOf = (validator: ValidatorFn, value: unknown): string | null =>
  Object.keys(validator(new FormControl(value)) ?? {})[0] ?? null;

describe('validators', () => {
  it.each([
    ['first.last-name@mail.example.com', null],
    ['', null],
    [null, null],
    ['a@b.info', null],
    ['a@b.c', 'email'],
    ['name@firma.swiss', null],
    [`a@b.${'c'.repeat(64)}`, 'email'],
    ['a+b@example.com', 'email'],
    ['mara@exämple.com', 'email'],
    ['a@example.com ', 'email'],
  ])('e-mail address %j: %s', (value, error) => expect(errorOf(emailValidator, value)).toBe(error));

  it.each([
    ['minLength', minLength(7), 'short', 'minLength'],
    ['minLength', minLength(7), null, 'minLength'],
    ['minLength', minLength(7), 5, null],
    ['exactLength', exactLength(6), '01234', 'exactLength'],
    ['exactLength', exactLength(6), '012345', null],
    ['hasUpperCase', hasUpperCase(1), 'ä', 'hasUpperCase'],
    ['hasDigit', hasDigit(2), 12, null],
    ['minMax', minMax(0, 10), '', null],
    ['minMax, 0 excluded', minMax(0, 10, null, null, true), '', 'minMaxExceeded'],
    ['minMax', minMax(0, 10), '10.5', 'minMaxExceeded'],
    ['minMax, 10 excluded', minMax(0, 10, null, null, false, true), 10, 'minMaxExceeded'],
    ['expression', mustMatchValidationExpression('^[0-9]+$', 'key'), 'x\n12', null],
    ['expression', mustMatchValidationExpression('^[0-9]+$', 'key'), 'x12', 'mustMatchValidationExpression'],
    ['unreadable expression', mustMatchValidationExpression('(', 'key'), 'x', null],
  ])('%s of %#', (_name, validator, value, error) => expect(errorOf(validator, value)).toBe(error));

  it('leaves an untouched masked amount to the server', () => {
    const control = new FieldFormControl<string>(null, null, null, {
      validators: minMax(1, 5, 'too little', 'too much'),
      displayValue: '••',
    });
    expect(control.valid).toBe(true);
    control.markAsDirty();
    control.setValue('6');
    expect(control.errors).toMatchObject({ minMaxExceeded: { customErrorMessage: 'too much', maxExceeded: true } });
  });

  it.each([
    [[false, false], true],
    [[], true],
    [[false, null], false],
    [[0], false],
  ])('of the choices %j none is checked: %s', (values, fails) => {
    const array = new FormArray(
      values.map((value) => new FormControl(value)),
      hasOneChecked(),
    );
    expect(!!array.errors).toBe(fails);
  });

  it.each([
    ['Secret1', 'Secret1', null],
    ['Secret1', 'Secr', ['mustMatch']],
    ['Secret1', 'x', ['mustMatch', 'mustStartWith']],
    ['Secret1', '', null],
    [5, '5', ['mustMatch']],
  ])('compares %j with %j', (password, confirmation, errors) => {
    const form = new FormGroup({ a: new FormControl(password), b: new FormControl(confirmation) }, [
      mustMatch('a', 'b'),
      mustStartWith('a', 'b'),
    ]);
    expect(form.errors && Object.keys(form.errors)).toEqual(errors);
  });
});
