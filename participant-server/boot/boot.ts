import { randomUUID } from 'node:crypto';
import { country } from '../globalization/countries.ts';
import { translationsFor } from '../globalization/globalization.ts';
import { type Participant, preference } from '../participants/participants.ts';
import type { Call, Services } from '../services.ts';
import { csrfHeader } from '../strictness.ts';
import { currency, open } from '../values.ts';

export function register(services: Services): void {
  services.post('boot', 'get', bootInfo);
  services.get('boot', 'prerequisites', ({ participant }) => ({ entries: participant.prerequisites }));
}

function bootInfo({ session, participant }: Call): unknown {
  session.csrfToken ??= randomUUID();
  return {
    minTlmVersion: participant.minimumAppVersion,
    talvorCsrfToken2: `${csrfHeader.toUpperCase()}=${session.csrfToken}`,
    mobileAppEligible: participant.mobileAppEligible,
    logoutUrl: null,
    webAnalytics: { sessionId: randomUUID() },
    contactCenterPromoted: true,
    legalEntity: participant.legalEntity,
    user: user(participant),
    capabilities: participant.capabilities,
    prerequisites: participant.prerequisites,
    translations: translationsFor(participant),
    sessionTimeout: participant.sessionTimeout,
  };
}

function user(participant: Participant) {
  const language = preference(participant, 'LANGUAGE');
  return {
    companyId: participant.company.id,
    companyShortId: participant.company.shortId,
    companyName: participant.company.name,
    participant: {
      userId: participant.userId,
      firstName: open(participant.firstName),
      lastName: open(participant.lastName),
      locationCountry: country(participant.country, language),
      lastLogin: participant.lastLogin,
      onboardingStarted: participant.prerequisites.some(({ status }) => status === 'DONE'),
    },
    admin: null,
    translationLocale: language,
    formattingLocale: preference(participant, 'FORMATTING'),
    reportingCurrency: currency(preference(participant, 'REPORTING_CURRENCY')),
    oldPasswordRequired: true,
    fpc: participant.fpc,
    surveyGroup: null,
    companyCss: null,
  };
}
