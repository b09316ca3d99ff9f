import { type Participant, preference } from '../participants/participants.ts';
import { currency } from '../values.ts';

/** A currency as the records of a participant hold it. */
export const currencyOf = (participant: Participant, code: string) => ({
  ...currency(code),
  name: new Intl.DisplayNames(preference(participant, 'LANGUAGE'), { type: 'currency' }).of(code) ?? code,
});
