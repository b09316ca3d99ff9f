import { invalidRequest, message } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import { completePrerequisite, type Participant } from '../participants/participants.ts';
import type { Services } from '../services.ts';
import { day } from '../values.ts';

type Answer = 'NO_ACTION' | 'ACCEPTED' | 'REJECTED' | 'DEFERRED';

/** What the participant agrees to, or declines as far as each agreement allows. */
export function register(services: Services): void {
  services.post('agreements', 'library', ({ participant }) => ({
    entries: agreements(participant).map((agreement) => ({ ...agreement, acceptedFlag: flags[agreement.action] })),
  }));
  services.get('agreements', 'loginAgreements', ({ participant }) => ({
    entries: agreements(participant)
      .filter(({ action }) => action === 'NO_ACTION')
      .map((agreement) => ({ ...agreement, status: 'PENDING' })),
  }));
  services.post<{ id: string; action: Answer }>('agreements', 'submit', ({ participant, body: { id, action } }) => {
    const all = agreements(participant);
    const agreement = all.find((entry) => entry.id === id);
    if (!agreement || (action === 'REJECTED' && agreement.acceptanceRequired)) {
      throw invalidRequest(message('This agreement cannot be answered like that.'));
    }
    const first = all.find(({ agreementId }) => agreementId === agreement.preAcceptedAgreementId);
    if (action === 'ACCEPTED' && first && first.action !== 'ACCEPTED') {
      throw invalidRequest(message(displayTexts(participant).say(...needsFirst(first.name))));
    }
    participant.agreementAnswers = { ...participant.agreementAnswers, [id]: { action, date: day() } };
    if (agreements(participant).every((entry) => entry.action !== 'NO_ACTION')) {
      completePrerequisite(participant, 'AGREEMENTS');
    }
    return '';
  });
}

const flags: Record<Answer, string | null> = { NO_ACTION: 'N', ACCEPTED: 'Y', REJECTED: 'N', DEFERRED: 'D' };

const needsFirst = (name: string): [string, string] => [
  `Please accept "${name}" first.`,
  `Bitte nehmen Sie zuerst «${name}» an.`,
];

interface Agreement {
  id: string;
  agreementId: string;
  name: string;
  url: string;
  version: number;
  revision: number;
  acceptanceRequired: boolean;
  canDonotAccept: boolean;
  canDeffer: boolean;
  action: Answer;
  acceptedDate: string | null;
  preAcceptedAgreementId: string | null;
}

export function agreements(participant: Participant): Agreement[] {
  const { say } = displayTexts(participant);
  const agreement = (
    id: string,
    name: string,
    action: Answer,
    acceptedDate: string | null,
    rules: Partial<Agreement> = {},
  ): Agreement => {
    const answer = participant.agreementAnswers?.[id];
    return {
      id,
      agreementId: `A${id}`,
      name,
      url: `/services/documents/get?id=agreement-${id}`,
      version: 2,
      revision: 1,
      acceptanceRequired: true,
      canDonotAccept: false,
      canDeffer: false,
      preAcceptedAgreementId: null,
      ...rules,
      action: (answer?.action ?? action) as Answer,
      acceptedDate: answer?.date ?? acceptedDate,
    };
  };
  return [
    agreement('701', say('Terms of use', 'Nutzungs\u00adbedingungen'), 'ACCEPTED', day(-400)),
    agreement('702', say('Rules of the Share Purchase Plan', 'Regeln des Aktienkaufplans'), 'NO_ACTION', null),
    agreement('703', say('Dealing in the plan’s shares', 'Handel mit Aktien des Plans'), 'NO_ACTION', null, {
      preAcceptedAgreementId: 'A702',
    }),
    agreement('704', say('Electronic documents', 'Elektronische Dokumente'), 'DEFERRED', day(-20), {
      acceptanceRequired: false,
      canDonotAccept: true,
      canDeffer: true,
    }),
    agreement('705', say('Blackout periods', 'Handelssperren'), 'DEFERRED', day(-30), { canDeffer: true }),
  ];
}
