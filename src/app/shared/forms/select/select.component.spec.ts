/*
 * Tests the select inside a real form that is bound to a real store, with only the modal list
 * replaced by a mock. Each test builds the page, feeds options through a subject and plays a
 * participant who opens the list and picks or dismisses. The checks cover the text on the button,
 * the order of the events, the state of the control and what the store holds when an event
 * arrives.
 */
import { ChangeDetectionStrategy, Component, Injectable, viewChild } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { provideTranslateService } from '@ngx-translate/core';
import { withNgxsFormPlugin } from '@ngxs/form-plugin';
import { provideStore, State, Store } from '@ngxs/store';
import { BehaviorSubject } from 'rxjs';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import { SymbolicLinkService } from '@app/interaction/symbolic-links/symbolic-link.service';
import { StoreFormDirective } from '../binding/store-form.directive';
import { FieldFormControl } from '../model';
import { SelectComponent } from './select.component';

/**
 * Gives the form plugin a slice to write to; its name and the form key make up the path
 * payment.form that the page binds.
 */
@State({ name: 'payment', defaults: { form: {} } })
@Injectable()
class PaymentState {}

@Component({
  imports: [ReactiveFormsModule, SelectComponent, StoreFormDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <form [formGroup]="form" tlmStoreForm="payment.form">
      <tlm-select
        name="account"
        [optionList]="options"
        (tlmSelectItem)="events.push('item ' + $event.title)"
        (tlmChange)="events.push('value ' + $event)"
      />
    </form>
  `,
})
class Page {
  readonly select = viewChild.required(SelectComponent);
  readonly events: string[] = [];
  readonly options = new BehaviorSubject<LookupListItem[]>([]);
  /**
   * Starts with '1' while the options are still empty, and updates on blur, so a pick has to reach
   * the store without waiting for the field to lose focus.
   */
  readonly form = new FormGroup({
    account: new FieldFormControl('1', 'account', null, { updateOn: 'blur', validators: Validators.required }),
  });
}

describe('SelectComponent', () => {
  const one: LookupListItem = { code: '1', title: 'One' };
  const two: LookupListItem = { code: '2', title: 'Two' };
  const add: LookupListItem = { code: '', title: 'Add', type: 'action' };
  const openModalList = vi.fn();

  async function showPage() {
    TestBed.configureTestingModule({
      providers: [
        provideStore([PaymentState], withNgxsFormPlugin()),
        provideTranslateService(),
        { provide: ModalService, useValue: { openModalList } },
        { provide: SymbolicLinkService, useValue: {} },
      ],
    });
    const fixture = TestBed.createComponent(Page);
    await fixture.whenStable();
    const button = fixture.nativeElement.querySelector('[role=combobox]') as HTMLButtonElement;
    // Opens the list and answers it in one go; without an argument it stands for a list that was
    // closed with nothing chosen.
    const pick = async (selectedItem?: LookupListItem) => {
      // Queued before the click, because the click asks for the list at once. Each answer serves
      // one opening, so the mock shared by the tests carries nothing over.
      openModalList.mockResolvedValueOnce(selectedItem ? { selectedItem } : undefined);
      button.click();
      await fixture.whenStable();
    };
    return { fixture, page: fixture.componentInstance, button, pick };
  }

  it('shows a value whose options come later', async () => {
    const { fixture, page, button } = await showPage();
    expect(button.textContent?.trim()).toBe('');
    page.options.next([one, two]);
    await fixture.whenStable();
    expect(button.textContent?.trim()).toBe('One');
  });

  it('reports a pick once the store has it', async () => {
    const { page, pick } = await showPage();
    const stored: unknown[] = [];
    // Reads the store at the moment of the event; a look after the pick could not tell whether the
    // event came too early.
    const look = () => stored.push(TestBed.inject(Store).selectSnapshot((state) => state.payment.form.model.account));
    page.options.next([one, two]);
    page.select().tlmSelectItem.subscribe(look);
    page.select().tlmChange.subscribe(look);
    await pick(two);
    // One entry for each of the two outputs, both already showing the new value.
    expect(stored).toEqual(['2', '2']);
  });

  it('takes a picked entry, and leaves a command to the page', async () => {
    const { page, button, pick } = await showPage();
    const { account } = page.form.controls;
    page.options.next([one, two, add]);
    await pick(two);
    expect(page.events).toEqual(['item Two', 'value 2']);
    expect(button.textContent?.trim()).toBe('Two');
    expect(account).toMatchObject({ value: '2', dirty: true, touched: true });

    // Resets the mark left by the first pick, so that dirty: false below proves that neither the
    // command nor the dismissal wrote to the control.
    account.markAsPristine();
    await pick(add);
    await pick();
    // The command adds its item event but no value event, and the dismissed list adds nothing.
    expect(page.events).toEqual(['item Two', 'value 2', 'item Add']);
    expect(account).toMatchObject({ value: '2', dirty: false });
  });
});
