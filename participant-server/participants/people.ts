import { day } from '../values.ts';
import { usualAccounts } from './accounts.ts';
import { taxElection } from './elections.ts';
import { holdingsInEveryPlan, holdingsOfAnna, holdingsOfExtremes, noHoldings } from './holdings.ts';
import type { Participant } from './participants.ts';

export const demoPassword = 'Harvest-2024';
/** Every security code and one-time password; it begins with a zero because real ones may. */
export const demoCode = '012345';
/** A code that came too late. */
export const expiredCode = '000000';
/** Stands in every password letter. */
export const letterPassword = 'Letter-2024';

const anna: Participant = {
  userId: '10000001',
  password: demoPassword,
  fpc: 'recognised-10000001',
  loginRoad: 'in',
  dataCenter: 'EMEA',
  isServedElsewhere: false,
  mobileAppEligible: true,
  minimumAppVersion: '3.0',
  sessionTimeout: 600_000,
  firstName: 'Anna',
  lastName: 'Keller',
  email: 'anna.keller@brenholt.test',
  identityAnswer: 'Basel',
  passwordLetter: 'possible',
  phoneNumber: '+41791234567',
  hasPhoneCandidate: false,
  country: 'CH',
  company: { id: '4711', shortId: 'BRENHOLT', name: 'Brenholt AG' },
  legalEntity: 'BRENHOLT_SWITZERLAND',
  lastLogin: day(-3).replace('00:00:00', '08:41:00'),
  preferences: [
    { type: 'LANGUAGE', value: 'en' },
    { type: 'FORMATTING', value: 'en-GB' },
    { type: 'REPORTING_CURRENCY', value: 'CHF' },
    { type: 'SEND_EMAIL_NOTIFICATION', value: 'Y' },
  ],
  capabilities: [
    { name: 'SHARE_PRICE_VISIBILITY', value: 'FULL' },
    { name: 'CASH_ACCOUNTS', value: 'TRUE' },
    { name: 'BROKERAGE_ACCOUNT_CONFIG', value: 'TRUE' },
    { name: 'PURCHASE_CYCLE_CONTRIB_DISPLAY', value: 'TRUE' },
    { name: 'PHS_SWITCH', value: 'TRUE' },
    { name: 'GERMAN_TAX_GET', value: 'NONE' },
  ],
  prerequisites: [{ type: 'SECURITY', status: 'DONE', mandatory: true }],
  twoFa: { activeChannels: ['SMS', 'VOICE'], pendingSetupChannels: {} },
  holdings: holdingsOfAnna,
  accounts: usualAccounts('Anna Keller'),
  readCommunications: [],
};

const germanPreferences: Participant['preferences'] = [
  { type: 'LANGUAGE', value: 'de' },
  { type: 'FORMATTING', value: 'de-CH' },
  { type: 'REPORTING_CURRENCY', value: 'CHF' },
  { type: 'SEND_EMAIL_NOTIFICATION', value: 'N' },
];

/** Somebody who is Anna in everything but the given members, and owns nothing yet. */
function person(userId: string, firstName: string, lastName: string, differences: Partial<Participant>): Participant {
  const email = `${firstName}.${lastName}@brenholt.test`.toLowerCase();
  return {
    ...anna,
    userId,
    firstName,
    lastName,
    email,
    fpc: `recognised-${userId}`,
    holdings: noHoldings,
    accounts: usualAccounts(`${firstName} ${lastName}`),
    ...differences,
  };
}

export const people: Participant[] = [
  anna,
  person('10000002', 'Beat', 'Frei', { preferences: germanPreferences, holdings: holdingsOfAnna }),
  person('10000003', 'Carla', 'Rossi', {
    prerequisites: [
      { type: 'PREFERENCES', status: 'PENDING', mandatory: true },
      { type: 'PERSONAL_DATA', status: 'PENDING', mandatory: true },
      { type: 'AGREEMENTS', status: 'PENDING', mandatory: true },
      { type: 'SECURITY', status: 'PENDING', mandatory: false },
    ],
    twoFa: { activeChannels: [], pendingSetupChannels: { SMS: 'RECOMMENDED', VOICE: 'OPTIONAL' } },
  }),
  person('10000004', 'Dario', 'Costa', { loginRoad: 'security-code' }),
  person('10000005', 'Elin', 'Berg', {
    loginRoad: 'authenticator-app',
    twoFa: { activeChannels: ['ACCESS_APP', 'SMS'], pendingSetupChannels: {} },
  }),
  person('10000006', 'Farid', 'Nasser', { loginRoad: 'new-password' }),
  person('10000007', 'Greta', 'Lind', { loginRoad: 'first-time', hasPhoneCandidate: true }),
  person('10000008', 'Hugo', 'Meyer', { loginRoad: 'locked' }),
  person('10000009', 'Ines', 'Prado', { loginRoad: 'password-letter' }),
  person('10000010', 'Jonas', 'Weber', { dataCenter: 'NA' }),
  person('10000011', 'Kim', 'Larsen', { minimumAppVersion: '99.0' }),
  person('10000012', 'Lea', 'Moser', { isServedElsewhere: true, holdings: holdingsOfAnna }),
  person('10000013', 'Milo', 'Serra', { mobileAppEligible: false }),
  person('10000014', 'Nora', 'Vogt', { holdings: holdingsInEveryPlan }),
  person('10000015', 'Otto', 'Hale', { holdings: holdingsOfExtremes }),
  person('10000016', 'Petra', 'Sand', {}),
  person('10000020', 'Rosa', 'Blum', { hasPhoneCandidate: true }),
  person('10000021', 'Sami', 'Aalto', { loginRoad: 'password-letter', passwordLetter: 'requested' }),
  person('10000022', 'Tara', 'Quinn', { loginRoad: 'password-letter', passwordLetter: 'refused' }),
  person('10000023', 'Urs', 'Egli', { hasNoIdentityQuestion: true }),
  person('10000065', 'Wanda', 'Roth', {
    taxElections: [
      taxElection('6501', 'RSU 2022', { hasIntroduction: true }),
      taxElection('6502', 'RSU 2023', { asksToRemember: true }),
      taxElection('6503', 'PSU 2023', { status: 'NEW', isPreElected: true, method: 'SELL_SOME' }),
      taxElection('6504', 'RSU 2021', { status: 'DONE', method: 'SELL_SOME' }),
    ],
  }),
  person('10000066', 'Xaver', 'Dahl', { accounts: [], taxElections: [taxElection('6601', 'RSU 2022')] }),
];
