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
  /** What the company says instead, until the participant has settled it. */
  companyDateOfBirth?: string;
  /** Codes of countries, place by place. */
  companyCitizenships?: string[];
}

export interface JointHolder {
  firstName: string;
  lastName: string;
}

export function identityOf(participant: Participant): Identity {
  participant.identity ??= {
    dateOfBirth: '1984-05-01',
    citizenships: [{ country: 'CH', type: 'CCPT', number: 'X1234567' }],
  };
  return participant.identity;
}
