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

/** A culture without its text would see the key. */
const outageTexts = {
  'outage.header': {
    'en-GB': 'Maintenance',
    'de-CH': 'Wartung',
    'es-ES': 'Mantenimiento',
    'pt-BR': 'Manutenção',
    'fr-FR': 'Maintenance',
    'nl-NL': 'Onderhoud',
    'it-IT': 'Manutenzione',
    'zh-CHS': '系统维护',
  },
  'outage.title': {
    'en-GB': 'We are working on the platform',
    'de-CH': 'Wir arbeiten an der Plattform',
    'es-ES': 'Estamos trabajando en la plataforma',
    'pt-BR': 'Estamos trabalhando na plataforma',
    'fr-FR': 'Nous travaillons sur la plateforme',
    'nl-NL': 'We werken aan het platform',
    'it-IT': 'Stiamo lavorando alla piattaforma',
    'zh-CHS': '我们正在维护平台',
  },
  'outage.text': {
    'en-GB': 'You can log in again from {0}. Your shares are safe.',
    'de-CH': 'Ab dem {0} können Sie sich wieder anmelden. Ihre Aktien sind sicher.',
    'es-ES': 'Podrá volver a iniciar sesión a partir del {0}. Sus acciones están seguras.',
    'pt-BR': 'Você poderá entrar novamente a partir de {0}. Suas ações estão seguras.',
    'fr-FR': 'Vous pourrez vous reconnecter à partir du {0}. Vos actions sont en sécurité.',
    'nl-NL': 'U kunt vanaf {0} weer inloggen. Uw aandelen zijn veilig.',
    'it-IT': 'Sarà possibile accedere di nuovo dal {0}. Le azioni sono al sicuro.',
    'zh-CHS': '您可以从{0}起重新登录。您的股票是安全的。',
  },
};

function dataCenter({ visitor }: Call<undefined>): Answer {
  const participant = visitor.loginUserId === null ? null : visitor.participant(visitor.loginUserId);
  return new Answer('OK', { 'Content-Type': 'text/html', Tlp_datacenter: participant?.dataCenter ?? 'EMEA' });
}

function location(): unknown {
  return { ip: '192.0.2.10', ipSource: 'HEADER', countryCode: 'CH', countryName: 'Switzerland', licence: null };
}
