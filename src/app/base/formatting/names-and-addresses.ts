/*
 * Builds display texts from person and address records, with lines parted by HTML breaks. Both
 * single formatters pass a missing record on as null; the combined one turns a missing address
 * into an empty text, so its result can be shown directly.
 */
import { PersonName, PostalAddress } from '../types';
import { joined } from './display-text';

/** The address in lines parted by "<br>". */
export function formatAddress(address: PostalAddress): string;
export function formatAddress(address: PostalAddress | null | undefined): string | null;
export function formatAddress(address: PostalAddress | null | undefined): string | null {
  if (!address) {
    return null;
  }
  const street = joined((address.street ?? []).slice(0, 3), ', ');
  const place = joined([address.city, address.postalCode, address.region], ', ');
  // Each break belongs to the part before it, so an empty street or place text leaves no blank
  // line; the country ends the text without a break.
  return (street && street + '<br>') + (place && place + '<br>') + (address.country?.name ?? '');
}

export function formatPersonName(person: PersonName): string;
export function formatPersonName(person: PersonName | null | undefined): string | null;
export function formatPersonName(person: PersonName | null | undefined): string | null {
  return person ? joined([person.firstName, person.middleName, person.lastName], ' ') : null;
}

/** The receivers of a cheque above the address it goes to. */
export function formatNamesWithAddress(
  name: string | null | undefined,
  address: PostalAddress | null | undefined,
  secondPerson?: PersonName | null,
): string {
  const place = formatAddress(address) ?? '';
  return name ? `${joined([name, formatPersonName(secondPerson)], ' & ')}<br>${place}` : place;
}
