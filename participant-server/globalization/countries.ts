import { getCountries } from 'libphonenumber-js';
import { type Participant, preference } from '../participants/participants.ts';

const regions: Record<string, Record<string, string>> = {
  US: { CA: 'California', IL: 'Illinois', MA: 'Massachusetts', NJ: 'New Jersey', NY: 'New York', TX: 'Texas' },
  CA: { AB: 'Alberta', BC: 'British Columbia', ON: 'Ontario', QC: 'Quebec' },
  AU: { NSW: 'New South Wales', QLD: 'Queensland', VIC: 'Victoria', WA: 'Western Australia' },
};

export function country(code: string, language: string) {
  return { code, name: new Intl.DisplayNames(language, { type: 'region' }).of(code) ?? code };
}

/** A country as the records of a participant hold it. */
export const countryOf = (participant: Participant, code: string) => ({
  $type: 'Country',
  ...country(code, preference(participant, 'LANGUAGE')),
});

export function countries(language: string) {
  const names = new Intl.DisplayNames(language, { type: 'region' });
  return getCountries()
    .map((code) => ({ code, name: names.of(code) ?? code, ...regionsOf(code) }))
    .sort((one, other) => one.name.localeCompare(other.name, language));
}

function regionsOf(code: string) {
  const entries = Object.entries(regions[code] ?? {}).map(([region, name]) => ({ code: region, name }));
  return entries.length > 0 ? { regions: { entries } } : {};
}
