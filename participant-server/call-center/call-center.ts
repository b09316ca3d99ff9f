import { displayTexts } from '../participants/display-texts.ts';
import type { Services } from '../services.ts';

export function register(services: Services): void {
  services.get('callCenter', 'get', ({ participant }) => {
    const { say } = displayTexts(participant);
    const europe = say('Europe', 'Europa');
    const americas = say('Americas', 'Amerika');
    const team = say('Share plan team', 'Team Aktienpläne');
    return {
      callCenterContacts: [
        {
          name: europe,
          entries: [
            { location: say('Switzerland', 'Schweiz'), number: '044 668 18 00' },
            { location: say('United Kingdom', 'Vereinigtes Königreich'), number: '+44 20 7946 0018' },
          ],
        },
        {
          name: americas,
          entries: [{ location: say('United States', 'Vereinigte Staaten'), number: '+1 212 555 0118' }],
        },
      ],
      companyContacts: [
        { region: europe, name: team, phone: '+41 61 555 01 20', email: 'shares@brenholt.example' },
        { region: americas, name: team, email: 'shares.us@brenholt.example' },
      ],
    };
  });
}
