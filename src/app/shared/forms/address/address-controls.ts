import { getRawValue } from '@app/base/helpers';
import type { AnonymizableOfString } from '@app/base/types';
import type { AddressRecord } from '@app/store/contact-data/contact-records';
import { FieldFormArray, FieldFormControl, FormUpdateMode, FormValidators } from '../model';

type TextControl = FieldFormControl<string>;

/** The controls of an address, in the order in which they are shown. */
export interface AddressControls {
  country: TextControl;
  street: FieldFormArray<TextControl>;
  city: TextControl;
  region: TextControl;
  postalCode: TextControl;
}

/** The base of each field's label; the kind of form and the contact group follow. */
export const addressLabels = {
  country: 'onboarding.label.PersonalInfoCountry',
  street: 'onboarding.label.PersonalInfoStreet',
  city: 'onboarding.label.PersonalInfoCity',
  region: 'onboarding.label.PersonalInfoState',
  postalCode: 'onboarding.label.PersonalInfoPostalCode',
} as const;

export function createAddressControls(address: AddressRecord | null | undefined): AddressControls {
  const createControl = (
    name: string,
    label: string,
    stored: AnonymizableOfString | string | null | undefined,
    updateOn: FormUpdateMode = FormUpdateMode.BLUR,
  ): TextControl => {
    const displayValue = typeof stored === 'object' ? stored?.displayValue : null;
    const control = new FieldFormControl(getRawValue(stored), name, label, { updateOn, displayValue });
    if (address?.readonly) {
      control.disable();
    }
    return control;
  };
  const lines = [0, 1, 2].map((index) =>
    createControl(`street${index + 1}`, addressLabels.street, address?.street?.[index]),
  );
  return {
    country: createControl('country', addressLabels.country, address?.country?.code, FormUpdateMode.CHANGE),
    street: new FieldFormArray(lines, 'street', addressLabels.street),
    city: createControl('city', addressLabels.city, address?.city),
    region: createControl('region', addressLabels.region, address?.region, FormUpdateMode.CHANGE),
    postalCode: createControl('postalCode', addressLabels.postalCode, address?.postalCode),
  };
}

/** Whether there is an address to complete: a country that is only proposed makes none. */
export function isAddressBegun(
  { country, street, city, region, postalCode }: AddressControls,
  proposedCountry: string | null,
): boolean {
  return (
    [...street.controls, city, region, postalCode].some(({ value, displayValue }) => !!value || !!displayValue) ||
    (!!country.value && country.value !== proposedCountry)
  );
}

/** Makes the main fields required, or lets all of them stay empty. */
export function setAddressRequired({ country, street, city, region }: AddressControls, isRequired: boolean): void {
  for (const control of [country, street.at(0), city, region]) {
    control.setValidators(isRequired ? FormValidators.requiredWithAnonymisedValue() : null);
    control.updateValueAndValidity({ onlySelf: true });
  }
  street.updateValueAndValidity({ onlySelf: true });
  country.parent?.updateValueAndValidity();
}
