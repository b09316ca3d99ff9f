import { day } from '../values.ts';

/** One choice of how the tax is paid on shares that vest. */
export interface TaxElection {
  /** Also the id of its task. */
  id: string;
  /** What vests. */
  awards: string;
  status: 'NEW' | 'ACTIVE' | 'DONE';
  openUntil: string;
  /** The company has chosen for the participant. */
  isPreElected: boolean;
  hasIntroduction: boolean;
  asksToRemember: boolean;
  method: string | null;
  cashAccountId: string | null;
  depotAccountId: string | null;
}

export function taxElection(id: string, awards: string, own: Partial<TaxElection> = {}): TaxElection {
  return {
    id,
    awards,
    status: 'NEW',
    openUntil: day(own.status === 'DONE' ? -12 : 14),
    isPreElected: false,
    hasIntroduction: false,
    asksToRemember: false,
    method: null,
    cashAccountId: null,
    depotAccountId: null,
    ...own,
  };
}
