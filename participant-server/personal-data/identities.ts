import type { Participant } from '../participants/participants.ts';

export interface Citizenship {
  /** Code of the country. */
  country: string;
  /** The kind of identifier, one of those the country knows. */
  type: string;
  number: string;
}

/** Who a participant is for the authorities. */
export interface Identity {
  /** "yyyy-mm-dd" */
  dateOfBirth: string;
  citizenships: Citizenship[];
  /** What the company says instead; a country that it names alike, or not at all, is none. */
  companyDateOfBirth?: string;
  companyCitizenships?: (string | null)[];
}

export interface JointHolder {
  firstName: string;
  lastName: string;
  registrationType: string;
  registrationTypeTooltip?: string;
  changeDetailsInstructions: string;
  registrationAllowed: boolean;
}

export function identityOf(participant: Participant): Identity {
  participant.identity ??= {
    dateOfBirth: '1984-05-01',
    citizenships: [{ country: 'CH', type: 'CCPT', number: 'X1234567' }],
  };
  return participant.identity;
}
