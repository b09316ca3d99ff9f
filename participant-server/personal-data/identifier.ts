/*
 * Lets a participant see, settle and submit the citizenships and document numbers that identify
 * them. Stored numbers go out masked, and a mask that comes back stands for the stored number.
 * Where the company's data differs, the discrepancies are listed row by row, and the settled
 * choice is returned for confirmation without being stored. Summary and submit put a request
 * through the same checks, but only submit replaces the stored identity.
 */
import { invalidRequest, message } from '../answers.ts';
import { country } from '../globalization/countries.ts';
import { globalizationInfo } from '../globalization/locales.ts';
import { displayTexts } from '../participants/display-texts.ts';
import { type Participant, preference } from '../participants/participants.ts';
import type { Call, Services } from '../services.ts';
import { open } from '../values.ts';
import { type Citizenship, type Identity, identityOf } from './identities.ts';
import { maskEnd, type MaskedText, receive, send } from './masks.ts';

interface SentCitizenship {
  country: { code: string };
  npiDetails: { type: string; value: MaskedText | null }[];
}

interface UserNpiRequest {
  userNpiDetails: { id: string; dateOfBirth: MaskedText | null; citizenships: (SentCitizenship | null)[] };
}

const documentLabels: Record<string, string> = {
  CCPT: 'naturalPersonIdentifier.label.Passport',
  NIDN: 'naturalPersonIdentifier.label.IdentityCard',
  TAXN: 'naturalPersonIdentifier.label.TaxNumber',
  CONCAT: '',
};

/** The identifiers that each country knows. */
const documentsOf: Record<string, string[]> = {
  CH: ['CCPT', 'NIDN'],
  DE: ['CONCAT'],
  FR: ['CONCAT'],
  GB: ['CCPT', 'TAXN'],
  IT: ['TAXN'],
  US: ['CCPT'],
  ZZ: ['CONCAT'],
};

const ownId = 'NPI-1';
const request = { types: ['UserNpiRequest'] };

export function register(services: Services): void {
  services.get('naturalPersonIdentifier', 'get', ({ participant }) => ({
    userNpiDetails: details(participant, identityOf(participant)),
  }));
  services.post('naturalPersonIdentifier', 'discrepancies', ({ participant }) => ({
    discrepancies: discrepancies(participant),
    userNpiDetails: details(participant, identityOf(participant)),
  }));
  services.post<UserNpiRequest>('naturalPersonIdentifier', 'details', settle, request);
  services.post<UserNpiRequest>('naturalPersonIdentifier', 'summary', summary, request);
  services.post<UserNpiRequest>('naturalPersonIdentifier', 'submit', submit, request);
}

function details(participant: Participant, { dateOfBirth, citizenships }: Identity) {
  const held = citizenships.map((citizenship) => citizenship.country);
  // Countries already held are left out here because they come first in the list with their
  // numbers; the rest follow unselected and without values.
  const others = Object.keys(documentsOf).filter((code) => !held.includes(code));
  return {
    $type: 'UserNpiDetails',
    id: ownId,
    firstName: open(participant.firstName),
    lastName: open(participant.lastName),
    dateOfBirth: day(participant, dateOfBirth),
    citizenships: [
      ...citizenships.map((citizenship) => npiCitizenship(participant, citizenship.country, citizenship)),
      ...others.map((code) => npiCitizenship(participant, code)),
    ],
  };
}

function npiCitizenship(participant: Participant, code: string, held?: Citizenship) {
  // A citizenship may be of a country outside the table, which then gets a single 'CCPT' field.
  const types = documentsOf[code] ?? ['CCPT'];
  return {
    $type: 'NpiCitizenship',
    country: { $type: 'Country', ...country(code, preference(participant, 'LANGUAGE')) },
    supportsDefaultOnly: types[0] === 'CONCAT',
    npiDetails: types.map((type) => ({
      $type: 'NpiDetail',
      type,
      label: documentLabels[type],
      value: held?.type === type ? send(held.number, maskEnd) : null,
    })),
    selected: !!held,
  };
}

/** Only the year of a birthday is shown. */
function day(participant: Participant, date: string) {
  const [year] = date.split('-');
  // The year goes in first, then each remaining d and M becomes a dot: 1984-05-01 in the pattern
  // dd.MM.yyyy shows as ••.••.1984. An empty date shows nothing.
  const pattern = globalizationInfo(preference(participant, 'FORMATTING'), 'en').shortDatePattern;
  const displayValue = date ? pattern.replace('yyyy', year).replace(/[dM]/g, '•') : null;
  return { $type: 'AnonymizableOfDate', value: null, displayValue };
}

function inFull(date: string) {
  return { $type: 'AnonymizableOfDate', value: `${date}T00:00:00`, displayValue: null };
}

function discrepancies(participant: Participant) {
  const { dateOfBirth, companyDateOfBirth, citizenships, companyCitizenships } = identityOf(participant);
  // This is also the state after a submit, since the identity stored then carries no company
  // fields.
  if (!companyDateOfBirth && !companyCitizenships) {
    return null;
  }
  return {
    $type: 'NpiDiscrepancies',
    dateOfBirth: companyDateOfBirth
      ? { $type: 'NpiDiscrepancy', user: inFull(dateOfBirth), company: inFull(companyDateOfBirth), selection: null }
      : null,
    citizenships:
      companyCitizenships?.map((code, index) => {
        // Rows are compared by position, not by country. With CH and IT held and CH and FR from
        // the company, the first row is null and the second sets IT against FR. A company row
        // beyond the held ones has no user side.
        const own = citizenships.at(index);
        return own?.country === code
          ? null
          : {
              $type: 'NpiDiscrepancy',
              user: own ? npiCitizenship(participant, own.country, own) : null,
              company: npiCitizenship(participant, code),
              selection: null,
            };
      }) ?? null,
  };
}

/** What the participant has chosen, to be confirmed; nothing of it is kept before it is submitted. */
function settle({ participant, body }: Call<UserNpiRequest>) {
  const { dateOfBirth, citizenships } = body.userNpiDetails;
  const identity = identityOf(participant);
  // Relies on the client keeping the row order of the discrepancies, as agreement is worked out
  // again from the index.
  const chosen = citizenships.flatMap((sent, index): Citizenship[] => {
    const own = identity.citizenships.at(index);
    const isAgreed = !!identity.companyCitizenships && own?.country === identity.companyCitizenships[index];
    // An agreed row takes the stored citizenship whatever was sent, so a null there loses nothing.
    // On other rows null drops the entry.
    if (isAgreed && own) {
      return [own];
    }
    // The stored citizenship is spread last and fills in type and number if the country is already
    // held; a new country keeps both empty for the participant to enter.
    return sent ? [{ country: sent.country.code, type: '', number: '', ...held(identity, sent.country.code) }] : [];
  });
  const birthday = dateFrom(dateOfBirth, identity);
  const settled = details(participant, {
    dateOfBirth: birthday,
    citizenships: identity.companyCitizenships ? chosen : identity.citizenships,
  });
  // A date that was sent in full goes back in full so that it can be checked; a masked one stays
  // masked.
  return { userNpiDetails: dateOfBirth?.value ? { ...settled, dateOfBirth: inFull(birthday) } : settled };
}

function summary({ participant, body }: Call<UserNpiRequest>) {
  // Called only for its refusals; the identity it returns is dropped.
  read(participant, body);
  return { messages: { entries: [] } };
}

function submit({ participant, body }: Call<UserNpiRequest>): void {
  // If read throws, the assignment doesn't happen and the old identity stays. If it passes, the
  // new object has no company fields, which ends the discrepancies.
  participant.identity = read(participant, body);
}

/** Refuses what can't be right, each mistake beside the field of its row. */
function read(participant: Participant, { userNpiDetails }: UserNpiRequest): Identity {
  const { say } = displayTexts(participant);
  const identity = identityOf(participant);
  const { id, dateOfBirth, citizenships } = userNpiDetails;
  if (id !== ownId) {
    throw invalidRequest(
      message(say('These details belong to somebody else.', 'Diese Angaben gehören jemand anderem.')),
    );
  }
  const entered = citizenships.map((citizenship, row): Citizenship => {
    const code = citizenship?.country.code;
    // Takes the first field with any text, new or masked; further ones in the same row are
    // ignored.
    const detail = citizenship?.npiDetails.find(({ value }) => value?.value || value?.displayValue);
    // A country is refused from its second row on: for CH, IT, CH the last row finds itself first
    // at index 0, which is less than 2, and the mistake goes to country2.
    if (!code || citizenships.findIndex((other) => other?.country.code === code) < row) {
      throw invalidRequest(
        message(say('Please choose another country.', 'Bitte wählen Sie ein anderes Land.'), `country${row}`),
      );
    }
    // Looked up by country rather than by row, so reordered rows still find the number that their
    // mask belongs to.
    const stored = held(identity, code);
    const number = detail ? receive(detail.value, stored?.number ?? '', maskEnd) : '';
    // Checked after unmasking, so a number kept by its mask must satisfy the pattern too: five or
    // more capital letters or digits, with no spaces between them.
    if (!detail || !/^[A-Z0-9]{5,}$/.test(number)) {
      throw invalidRequest(
        message(say('This number is too short.', 'Diese Nummer ist zu kurz.'), `documentNumber${row}`),
      );
    }
    return { country: code, type: detail.type, number };
  });
  const birthday = dateFrom(dateOfBirth, identity);
  if (!birthday) {
    throw invalidRequest(
      message(say('Please enter your date of birth.', 'Bitte geben Sie Ihr Geburtsdatum ein.'), 'dateOfBirth'),
    );
  }
  return { dateOfBirth: birthday, citizenships: entered };
}

function held({ citizenships }: Identity, code: string): Citizenship | undefined {
  return citizenships.find((citizenship) => citizenship.country === code);
}

/** A day comes in local time with its offset, or masked as it was sent. */
function dateFrom(sent: MaskedText | null, identity: Identity): string {
  // Cutting the text keeps the day as entered. Converting 1984-05-01T00:00:00+02:00 to UTC would
  // give April 30. Without a value, any mask stands for the stored date, and nothing at all gives
  // an empty text, which read refuses.
  return sent?.value?.slice(0, 10) ?? (sent?.displayValue ? identity.dateOfBirth : '');
}
