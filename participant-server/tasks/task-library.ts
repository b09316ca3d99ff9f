/*
 * Answers the library call with a fixed set of elections in the participant's language. Their
 * dates are counted from today, so the states keep their place in time however late the server
 * runs. One election is still pending and carries two completed earlier versions of itself.
 */
import { displayTexts } from '../participants/display-texts.ts';
import type { Services } from '../services.ts';
import { day } from '../values.ts';

/** The participant's elections of several years. */
export function register(services: Services): void {
  services.get('tasks', 'library', ({ participant }) => {
    const { say } = displayTexts(participant);
    const taxes = say('Tax at vesting', 'Steuer beim Vesting');
    const dividends = say('Dividends', 'Dividenden');
    // All dates hang on `daysAgo`: 3 gives a start 23 days ago and an end in 7 days, 12 an end 2
    // days ago.
    const election = (id: string, name: string, category: string, daysAgo: number, status: string) => ({
      id,
      description: name,
      name,
      electionCategoryName: category,
      startDate: day(-daysAgo - 20),
      endDate: day(-daysAgo + 10),
      date: day(-daysAgo),
      status,
      action: 'tavElection',
      electionId: `E${id}`,
      historicElections: null as unknown[] | null,
      submitUser: null as string | null,
    });
    // Held apart because its name is reused by its earlier versions. The members after the spread
    // below replace the nulls set by `election`.
    const current = election(
      '801',
      say('Tax on units vesting soon', 'Steuer auf das nächste Vesting'),
      taxes,
      3,
      'PENDING',
    );
    return {
      entries: [
        {
          ...current,
          historicElections: [
            election('8011', current.name, taxes, 12, 'COMPLETED'),
            election('8012', current.name, taxes, 6, 'COMPLETED'),
          ],
          submitUser: say('Submitted by the service centre on your behalf.', 'Vom Servicecenter für Sie eingereicht.'),
        },
        election('802', say('Dividend as shares', 'Dividende in Aktien'), dividends, 200, 'COMPLETED'),
        election(
          '803',
          say('Tax on units of last year', 'Steuer auf das letztjährige Vesting'),
          taxes,
          420,
          'COMPLETED',
        ),
        election('804', say('Dividend in cash', 'Dividende in bar'), dividends, 560, 'ERROR'),
      ],
    };
  });
}
