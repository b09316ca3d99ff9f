import type { Services } from '../services.ts';

export function register(services: Services): void {
  services.get('callCenter', 'get', () => ({
    callCenterContacts: [
      {
        name: 'Europe',
        entries: [
          { location: 'Switzerland', number: '044 668 18 00' },
          { location: 'United Kingdom', number: '+44 20 7946 0018' },
        ],
      },
      { name: 'Americas', entries: [{ location: 'United States', number: '+1 212 555 0118' }] },
    ],
    companyContacts: [
      { region: 'Europe', name: 'Share plan team', phone: '+41 61 555 01 20', email: 'shares@brenholt.example' },
      { region: 'Americas', name: 'Share plan team', email: 'shares.us@brenholt.example' },
    ],
  }));
}
