/*
 * Builds the controls of a postal address inside the form group that the page passes in, and keeps
 * their rules in step with what is entered. A new contact group rebuilds everything; in between, a
 * change of country refills the regions, and events of the form switch the required rules on or
 * off. The countries arrive as a signal in their own time, so an effect repeats the region step
 * when they do. The listeners on the form share one subscription, which ends with a rebuild or
 * with the component.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  type OnChanges,
  type OnDestroy,
  signal,
  type SimpleChanges,
  untracked,
} from '@angular/core';
import { type FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { Subscription } from 'rxjs';
import type { Country } from '@app/base/types';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { type AddressRecord, ContactDataType } from '@app/store/contact-data/contact-records';
import { AnimationDirective } from '@app/shared/page/animations/animation.directive';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { StoreFormDirective } from '../binding/store-form.directive';
import { FormFacade } from '../form.facade';
import { InputComponent } from '../input/input.component';
import { MultilineComponent } from '../multiline/multiline.component';
import { SelectComponent } from '../select/select.component';
import { InlineFieldErrorComponent } from '../validation/inline-field-error.component';
import {
  type AddressControls,
  addressLabels,
  createAddressControls,
  isAddressBegun,
  setAddressRequired,
} from './address-controls';

interface CountryWithRegions extends Country {
  regions?: { entries: { code: string; name: string }[] } | null;
}

/** The postal address of a contact group. It fills the page's form group with its controls. */
@Component({
  selector: 'tlm-address-form',
  imports: [
    AddSuffixPipe,
    AnimationDirective,
    InlineFieldErrorComponent,
    InputComponent,
    MultilineComponent,
    ReactiveFormsModule,
    SelectComponent,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './address-form.component.html',
  styleUrl: '../contact/contact-fields.css',
})
export class AddressFormComponent implements OnChanges, OnDestroy {
  readonly addressForm = input.required<FormGroup>();
  /** A change of it starts the form anew. */
  readonly contactGroup = input.required<string>();
  readonly address = input<AddressRecord | null>();
  /** The store path of the form. */
  readonly path = input.required<string>();

  protected readonly labels = addressLabels;
  protected readonly type = ContactDataType.ADDRESS;
  /** The stored one shows although the others have not arrived, or never will. */
  protected readonly offeredCountries = computed(() => {
    const stored = this.address()?.country;
    const isMissing = stored && !this.countries().some(({ code }) => code === stored.code);
    // With CH stored and only GB loaded, the list is GB, then CH under its stored name.
    return isMissing ? [...this.countries(), { code: stored.code, title: stored.name }] : this.countries();
  });
  /** One entry: the fields are made anew with their controls. */
  protected readonly controls = signal<AddressControls[]>([]);
  protected readonly regions = signal<LookupListItem[]>([]);
  protected readonly isReadonly = computed(() => !!this.address()?.readonly);
  protected readonly isRequired = computed(() => !!this.address()?.required);

  private readonly facade = inject(FormFacade);
  private readonly countries = this.facade.offerCountries();
  /**
   * Starts as an empty subscription, so that the first build can end it without a check.
   */
  private changes = new Subscription();

  constructor() {
    // The regions come with the countries, for which no page waits.
    effect(() => {
      this.countries();
      // Untracked, as offerRegions reads other signals as well, which would otherwise run this
      // effect again when they change. Before the first build the list is empty and nothing
      // happens.
      untracked(() => this.controls().forEach((controls) => this.offerRegions(controls)));
    });
  }

  ngOnChanges({ contactGroup }: SimpleChanges): void {
    // A new address alone does not rebuild, which leaves entries in place; the address must
    // therefore be there by the time the group changes.
    if (contactGroup) {
      this.build();
    }
  }

  ngOnDestroy(): void {
    this.changes.unsubscribe();
  }

  private build(): void {
    // The group outlives its controls: an old listener on its events would go on setting rules on
    // controls that have been replaced.
    this.changes.unsubscribe();
    const form = this.addressForm();
    const controls = createAddressControls(this.address());
    // The group is emptied whole, so it can hold nothing but the address. Without events, no
    // listener sees it half built.
    Object.keys(form.controls).forEach((name) => form.removeControl(name, { emitEvent: false }));
    Object.entries(controls).forEach(([name, control]) => form.addControl(name, control, { emitEvent: false }));

    // Setting validators makes the country emit its unchanged value too. Comparing with the last
    // code lets only a real change, such as CH to GB, refill the regions.
    let countryCode = controls.country.value;
    this.offerRegions(controls);
    this.changes = controls.country.valueChanges.subscribe((code) => {
      if (code !== countryCode) {
        countryCode = code;
        this.offerRegions(controls);
      }
    });

    const proposedCountry = this.address()?.isCountryProposed ? countryCode : null;
    // For an optional address with CH proposed and the rest empty this is false; choosing GB or
    // entering a city makes it true.
    const isNeededNow = () => this.isRequired() || isAddressBegun(controls, proposedCountry);
    let isNeeded = isNeededNow();
    setAddressRequired(controls, isNeeded);
    this.changes.add(
      form.events.subscribe(() => {
        // Setting the rules raises events of the form again. As the flag is flipped before the
        // call, those events find nothing to change and the loop ends.
        if (isNeededNow() !== isNeeded) {
          isNeeded = !isNeeded;
          setAddressRequired(controls, isNeeded);
        }
      }),
    );
    this.controls.set([controls]);
  }

  /**
   * A masked region is known to lie in the stored country only: with another one it goes, like any it lacks. What a country
   * lacks is unknown until it has arrived.
   */
  private offerRegions({ country: { value: countryCode }, region }: AddressControls): void {
    const country: CountryWithRegions | undefined = this.countries().find(({ code }) => code === countryCode)?.data;
    const isStoredCountry = countryCode === this.address()?.country?.code;
    const regions = (country?.regions?.entries ?? []).map(({ code, name }) => ({ code, title: name }));
    this.regions.set(regions);
    if (regions.length && !this.isReadonly()) {
      region.enable();
    } else {
      // A disabled control is left out of the validity of its group, so a country without regions
      // can be completed although the region is a required field.
      region.disable();
    }
    // A null region with a masked text may stay in the stored country. After a change to another
    // loaded country it becomes an empty string, and since that is no longer null, going back does
    // not restore the masked one.
    const mayStayEmpty = regions.length > 0 && region.value === null && (isStoredCountry || !region.displayValue);
    const isUnknown = !!countryCode && !country;
    // With region ZH, a change to a loaded country that lacks this code empties the field; while
    // the country's data has not arrived, ZH stays.
    if (!isUnknown && !mayStayEmpty && !regions.some(({ code }) => code === region.value)) {
      region.setValue('');
    }
  }
}
