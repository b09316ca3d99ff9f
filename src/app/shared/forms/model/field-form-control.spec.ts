import { Injector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormGroup, Validators } from '@angular/forms';
import { provideStore, Store } from '@ngxs/store';
import type { ServerMessage } from '@app/base/types';
import { ExceptionsSendFieldMessages } from '@app/server/errors/exception.actions';
import { ExceptionState } from '@app/server/errors/exception.state';
import { toldMessages } from '@app/server/errors/send-messages';
import { AppInjector } from '@app/interaction/navigation/app-injector';
import { FieldFormArray, FieldFormControl, FormUpdateMode, FormValidators, isFormValid } from './index';

const unknown = () => ({ unknownPhone: true, warning: true });

/** What a control and its form tell from now on. */
function listen(control: FieldFormControl<string>): string[] {
  const events: string[] = [];
  control.valueChanges.subscribe((value) => events.push(`value ${value}`));
  control.statusChanges.subscribe((status) => events.push(status));
  control.parent?.valueChanges.subscribe(() => events.push('form'));
  return events;
}

describe('FieldFormControl', () => {
  it.each([
    ['change', undefined, ['value b', 'VALID', 'form']],
    ['blur', undefined, ['form']],
    ['blur', true, ['value b', 'VALID', 'form']],
    ['submit', false, []],
  ] as const)('updated on %s with events %s tells %j', (updateOn, emitEvent, expected) => {
    const control = new FieldFormControl('a', 'name', null, { updateOn });
    new FormGroup({ control });
    const events = listen(control);
    control.setValue('b', { emitEvent });
    expect(events).toEqual(expected);
  });

  it('takes a warning as one and stays valid', () => {
    const control = new FieldFormControl('044 123', null, null, { updateOn: FormUpdateMode.BLUR, validators: unknown });
    const form = new FormGroup({ control });
    expect(control).toMatchObject({ status: 'VALID', errors: null, warnings: { unknownPhone: true } });
    const events = listen(control);
    control.setValue('044 124');
    expect(events).toEqual(['value 044 124', 'VALID', 'form']);
    expect(isFormValid(form)).toBe(true);
    control.disable();
    expect(control.warnings).toBeNull();

    const two = new FieldFormControl('', null, null, { validators: () => ({ a: true, b: true, warning: true }) });
    expect(two).toMatchObject({ status: 'INVALID', warnings: null });
  });

  it('keeps a masked value until another one is set', () => {
    const required = FormValidators.requiredWithAnonymisedValue();
    const control = new FieldFormControl<string>(null, null, null, { validators: required, displayValue: '••21' });
    expect(control.valid).toBe(true);
    control.setValue(null);
    expect(control).toMatchObject({ displayValue: '••21', valid: true });
    control.setValue('4821');
    expect(control.displayValue).toBeUndefined();
    control.setValue(null);
    expect(control.valid).toBe(false);
    control.setValue(null, { displayValue: '••22' });
    expect(control).toMatchObject({ displayValue: '••22', valid: true });
    control.displayValue = '';
    expect(control.displayValue).toBeNull();
  });

  it('hears of the last message for its own field only, and of none while nobody listens', () => {
    TestBed.configureTestingModule({ providers: [provideStore([ExceptionState])] });
    AppInjector.injector = TestBed.inject(Injector);
    const store = TestBed.inject(Store);
    const send = (...messages: Partial<ServerMessage>[]) =>
      store.dispatch(new ExceptionsSendFieldMessages(messages as ServerMessage[]));
    const street = { field: 'street', fieldPath: 'a', text: 'first' };
    send(street);

    const control = new FieldFormControl('', 'street', null, { validators: Validators.required });
    const texts: (string | undefined)[] = [];
    const listener = control.activeFieldException$.subscribe((message) => texts.push(message?.text));
    expect(texts).toEqual([]);
    const last = { ...street, fieldPath: 'b', text: 'last' } as unknown as ServerMessage;
    send(street, { field: 'street[0]', text: 'other' }, last);
    control.clearServerMessage();
    expect(toldMessages.has(last)).toBe(true);
    send({ field: 'city', text: 'other' });
    control.fieldName = 'city';
    send({ field: 'city', text: 'renamed' });
    expect(texts).toEqual(['last', undefined, undefined, 'renamed']);
    listener.unsubscribe();
    send(street);
    expect(texts).toHaveLength(4);
    AppInjector.injector = undefined;
  });
});

it('a list of fields is emptied by the null with which the store resets a form', () => {
  const form = new FormGroup({ rows: new FieldFormArray([new FieldFormControl('1')], 'rows') });
  form.reset({ rows: null as never });
  expect(form.value).toEqual({ rows: [null] });
});
