import { accountsOfType } from '../participants/accounts.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { Participant } from '../participants/participants.ts';
import { money } from '../values.ts';

export interface TaxMethod {
  transactionType: string;
  name: string;
  details: string[];
  isDefault: boolean;
  /** Money goes to the participant. */
  paysCash: boolean;
  /** Shares go to the participant. */
  deliversShares: boolean;
}

export function taxMethods(participant: Participant): TaxMethod[] {
  const { say } = displayTexts(participant);
  return [
    {
      transactionType: 'SELL_SOME',
      name: say('Sell as many shares as the taxes cost', 'So viele Aktien verkaufen, wie die Steuern kosten'),
      details: [
        say('You keep the other shares.', 'Die übrigen Aktien behalten Sie.'),
        say('What is left of the last share is paid out.', 'Der Rest der letzten Aktie wird ausbezahlt.'),
      ],
      isDefault: true,
      paysCash: true,
      deliversShares: true,
    },
    {
      transactionType: 'SELL_ALL',
      name: say('Sell all shares', 'Alle Aktien verkaufen'),
      details: [say('You receive what is left after taxes.', 'Sie erhalten, was nach Steuern bleibt.')],
      isDefault: false,
      paysCash: true,
      deliversShares: false,
    },
    {
      transactionType: 'PAY_MYSELF',
      name: say('Pay the taxes with my salary', 'Steuern mit meinem Lohn bezahlen'),
      details: [say('You keep all shares.', 'Sie behalten alle Aktien.')],
      isDefault: false,
      paysCash: false,
      deliversShares: true,
    },
  ];
}

/** Who has no account gets a check. */
export function checkPaymentInfo(participant: Participant, method?: TaxMethod | null) {
  const hasNoAccount = accountsOfType(participant, 'CASH').length === 0;
  return {
    supported: hasNoAccount && method?.paysCash !== false,
    deliveryAddress: {
      $type: 'PostalAddress',
      street: ['Rosengasse 12', null, null],
      city: 'Basel',
      postalCode: '4051',
      region: null,
      country: { $type: 'Country', code: 'CH', name: displayTexts(participant).say('Switzerland', 'Schweiz') },
    },
    jointHolderName: null,
  };
}

export function allowedPaymentMethods(participant: Participant) {
  const { say } = displayTexts(participant);
  return [
    {
      paymentMethod: 'CHECK',
      displayPaymentMethod: say('Check', 'Scheck'),
      estimatedFee: money(12, 'CHF'),
      estimatedDelivery: say('5 to 10 working days', '5 bis 10 Arbeitstage'),
    },
    {
      paymentMethod: 'DEPOSIT',
      displayPaymentMethod: say('Bank transfer', 'Banküberweisung'),
      estimatedFee: money(0, 'CHF'),
      estimatedDelivery: say('2 working days', '2 Arbeitstage'),
    },
  ];
}
