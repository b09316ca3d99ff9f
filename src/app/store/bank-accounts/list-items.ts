import { joined } from '@app/base/formatting';
import type { AnonymizableOfString, Country } from '@app/base/types';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';

interface Named {
  code: string;
  name: string;
}

export const toCountryListItem = ({ code, name }: Named): LookupListItem => ({ code, title: name });

export const toCountry = ({ code, title }: LookupListItem): Country => ({ code, name: title });

export const toCurrencyListItem = ({ code, name }: Named): LookupListItem => ({
  code,
  title: joined([name, `(${code})`], ' '),
});

export const toTransferBrokerListItem = ({ code, name }: Named): LookupListItem => ({
  code,
  title: joined([code, name], ' - '),
});

export const getStreetLineValue = (line: AnonymizableOfString | null | undefined): string | null =>
  line ? (line.value ?? null) : '';

/** The country of a code among those offered. */
export function findCountry(countries: readonly LookupListItem[] | null, code: unknown): Country | null {
  const item = countries?.find((country) => country.code === code);
  return item ? toCountry(item) : null;
}

/** The currency of a code among those offered; requests name it as they name a country. */
export function findCurrency(currencies: readonly LookupListItem[] | null, code: unknown): Named | null {
  return findCountry(currencies, code);
}

/** The code where it can be chosen: a form that began with another would send what nobody sees. */
export function offered(items: readonly LookupListItem[], code: string | null | undefined): string | null {
  return items.find((item) => item.code === code)?.code ?? null;
}
