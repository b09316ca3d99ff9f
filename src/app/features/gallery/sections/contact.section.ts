/*
 * Feeds the contact and address forms with three fixed records and shows what the store holds for
 * them. A button picks a record by its name, the template rebuilds both forms for it, and Save
 * reads the two form states from the store and prints them as JSON. Before that, the constructor
 * puts a short country list into the store. The two form groups are fields of the class, so they
 * stay the same objects while the forms around them are rebuilt.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { FormGroup } from '@angular/forms';
import { Store } from '@ngxs/store';
import { tableOf, type Country } from '@app/base/types';
import type { AddressRecord, ContactRecord } from '@app/store/contact-data/contact-records';
import { AddressFormComponent } from '@app/shared/forms/address/address-form.component';
import { ContactFormComponent } from '@app/shared/forms/contact/contact-form.component';
import { FormFacade } from '@app/shared/forms/form.facade';
import { ButtonComponent } from '@app/shared/page/button/button.component';

const masked = (displayValue: string) => ({ displayValue });
const plain = (value: string | null) => ({ value });
/**
 * Spread first in each record, so a property written after it wins: 'Masked' ends with required
 * true.
 */
const kind = { preferred: false, readonly: false, required: false };
const country = (code: string, name: string): Country => ({ code, name });

/**
 * The keys also serve as button labels and headings, and the name shown first has to be one of
 * them.
 */
const addresses: Record<string, AddressRecord> = tableOf({
  Masked: {
    ...kind,
    id: '1',
    addressType: 'PRIVATE',
    required: true,
    street: [masked('12 M••• Street'), masked('Flat •'), plain(null)],
    postalCode: masked('94•••'),
    region: masked('C•••••••••'),
    city: masked('San F••••••••'),
    country: country('US', 'United States'),
  },
  Empty: {
    ...kind,
    id: '2',
    addressType: 'PRIVATE',
    street: null,
    postalCode: null,
    region: null,
    city: null,
    country: null,
  },
  'Read-only': {
    ...kind,
    id: '3',
    addressType: 'BUSINESS',
    readonly: true,
    street: [plain('Seestrasse 10'), plain(null), plain(null)],
    postalCode: plain('8002'),
    region: plain(null),
    city: plain('Zürich'),
    country: country('CH', 'Switzerland'),
  },
});

/**
 * Turns the pair 'CA', 'California' into an entry with that code and name. 'WA' occurs under two
 * countries, so a region code is unique only within its country.
 */
const regions = (...entries: [string, string][]) => ({ entries: entries.map(([code, name]) => ({ code, name })) });

/** Countries come with the login. */
const countries = [
  { ...country('AU', 'Australia'), regions: regions(['NSW', 'New South Wales'], ['WA', 'Western Australia']) },
  { ...country('CH', 'Switzerland'), phonePrefixCode: '+41' },
  { ...country('US', 'United States'), regions: regions(['CA', 'California'], ['WA', 'Washington']) },
];

/** The forms of a contact group, for a stored, an empty and a read-only one. */
@Component({
  selector: 'tlm-contact-section',
  imports: [AddressFormComponent, ButtonComponent, ContactFormComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (name of names; track name) {
      <tlm-button kind="manager" size="small" (tlmClick)="shown.set(name)">{{ name }}</tlm-button>
    }
    @for (name of [shown()]; track name) {
      <h2 class="group-title">{{ name }} contacts</h2>
      <tlm-contact-form
        path="galleryContact"
        [contactForm]="contactForm"
        [contactGroup]="addresses[name].addressType"
        [contacts]="contactsOf(addresses[name])"
      />
      <h2 class="group-title">{{ name }} address</h2>
      <tlm-address-form
        path="galleryAddress"
        [addressForm]="addressForm"
        [contactGroup]="addresses[name].addressType"
        [address]="addresses[name]"
      />
    }
    <tlm-button (tlmClick)="save()">Save</tlm-button>
    <pre>{{ saved() }}</pre>
  `,
})
export class ContactSection {
  private readonly store = inject(Store);
  private readonly facade = inject(FormFacade);

  protected readonly names = Object.keys(addresses);
  protected readonly addresses = addresses;
  /**
   * The template loops over a list of just this name and tracks it, so a new name destroys the old
   * forms and creates new ones instead of handing new inputs to them.
   */
  protected readonly shown = signal('Masked');
  protected readonly saved = signal('');
  protected readonly contactForm = new FormGroup({});
  protected readonly addressForm = new FormGroup({});

  constructor() {
    const state = this.store.snapshot();
    // A reset replaces the whole state, hence the two spreads: without them the other slices and
    // the rest of globalization would be lost. In the constructor it comes before the template
    // creates the forms.
    this.store.reset({ ...state, globalization: { ...state.globalization, countries } });
  }

  /**
   * Gives 'Masked' a masked e-mail and no phone, 'Read-only' a plain phone and no e-mail, and
   * 'Empty' neither.
   */
  protected contactsOf({ addressType: contactGroup, readonly, required }: AddressRecord): ContactRecord[] {
    const contact = { ...kind, contactGroup, readonly, required };
    return [
      { ...contact, id: '4', contactCategory: 'EMAIL', value: required ? masked('m•••@example.org') : null },
      { ...contact, id: '5', contactCategory: 'PHONE', value: readonly ? plain('+41442345678') : null },
    ];
  }

  protected save(): void {
    // Comes before the snapshot, so that what it writes at once is part of the printed state.
    this.facade.updateFormValidation();
    // The two names must match the path inputs in the template.
    const { galleryContact, galleryAddress } = this.store.selectSnapshot((state) => state);
    const describe = ({ model, status, dirty }: Record<string, unknown>) => ({ ...(model as object), status, dirty });
    this.saved.set(JSON.stringify([describe(galleryContact), describe(galleryAddress)], null, 1));
  }
}
