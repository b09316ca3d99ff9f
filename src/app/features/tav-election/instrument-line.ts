/*
 * Picks the translation key and its values for one instrument, by vesting flag, linked position
 * and whether the election is open.
 */
import type { ElectionInstrument } from '@app/store/tav-election/tav-election.types';

/** The sentence about a position: its translation key and what it is filled with. */
export function toInstrumentLine(instrument: ElectionInstrument, electionOpen: boolean): [key: string, ...unknown[]] {
  const { quantity, linkedPosition, earliestReleaseDate, earliestVestingDate } = instrument;
  // This case wins over linkedPosition, which is then not looked at.
  if (instrument.showVestingDate) {
    const key = electionOpen ? 'VestingAndReleaseSummary' : 'VestingAndReleaseSummaryPast';
    return [`tavElections.text.${key}`, quantity, earliestVestingDate, earliestReleaseDate];
  }
  const openKey = linkedPosition ? 'SingleInstrumentSummaryLinkLapse' : 'SingleInstrumentSummary';
  // A closed election has one key for linked and unlinked positions; the date below still differs.
  const key = electionOpen ? openKey : 'SingleInstrumentSummaryPast';
  return [
    `tavElections.text.${key}`,
    quantity,
    linkedPosition ? instrument.earliestMatchLinkLapseDate : earliestReleaseDate,
  ];
}
