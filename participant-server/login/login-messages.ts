import { Answer } from '../answers.ts';
import type { Call, Services } from '../services.ts';
import { day } from '../values.ts';

const environments = ['prod', 'uat', 'demo', 'bt1', 'bt2'];

/** Read before anybody is known: what the platform says to all, which data centre serves, and from where one calls. */
export function register(services: Services): void {
  for (const environment of environments) {
    services.get('calendar-prod', `${environment}/messages.json`, loginMessages, { reach: 'host' });
  }
  services.get('upcheck.html', '', dataCenter, { reach: 'host' });
  services.get('geoip', 'resolveIP', location, { reach: 'host' });
}

function loginMessages({ visitor }: Call<undefined>): unknown {
  return visitor.loginMessages ?? { minTLMVersion: '3.0', entries: [outage()], translations: outageTexts };
}

function outage() {
  return {
    id: 'outage-na',
    revision: 1,
    dc: 'NA',
    severity: 'CRITICAL',
    validFrom: day(-1),
    validTo: day(2),
    header: 'outage.header',
    title: 'outage.title',
    text: 'outage.text',
    parameters: [day(2)],
  };
}

const outageTexts = {
  'outage.header': { 'en-GB': 'Maintenance', 'de-CH': 'Wartung' },
  'outage.title': { 'en-GB': 'We are working on the platform', 'de-CH': 'Wir arbeiten an der Plattform' },
  'outage.text': {
    'en-GB': 'You can log in again from {0}. Your shares are safe.',
    'de-CH': 'Ab dem {0} können Sie sich wieder anmelden. Ihre Aktien sind sicher.',
  },
};

function dataCenter({ visitor }: Call<undefined>): Answer {
  const participant = visitor.loginUserId === null ? null : visitor.participant(visitor.loginUserId);
  return new Answer('OK', { 'Content-Type': 'text/html', Tlp_datacenter: participant?.dataCenter ?? 'EMEA' });
}

function location(): unknown {
  return { ip: '192.0.2.10', ipSource: 'HEADER', countryCode: 'CH', countryName: 'Switzerland', licence: null };
}
