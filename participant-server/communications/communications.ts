import { displayTexts } from '../participants/display-texts.ts';
import type { Participant } from '../participants/participants.ts';
import type { Services } from '../services.ts';

export function register(services: Services): void {
  services.get('communications', 'get', ({ participant }) => ({ entries: messages(participant) }));
  services.post<{ id: string; read: boolean }>('communications', 'update', ({ participant, body }) => {
    participant.readCommunications = [...participant.readCommunications, body.id];
  });
}

function messages(participant: Participant) {
  if (!participant.holdings.plans.length) {
    return [];
  }
  const { say } = displayTexts(participant);
  const message = (id: string, text: string, actionText: string, actionType: string, actionUrl: string) => ({
    id,
    message: `<p>${text}</p>`,
    read: participant.readCommunications.includes(id),
    actionText,
    actionType,
    actionUrl,
  });
  return [
    message(
      'news-1',
      say('The annual report is out. <b>Read it</b>.', 'Der Geschäftsbericht ist da. <b>Jetzt lesen</b>.'),
      say('Open the report', 'Bericht öffnen'),
      'external',
      'https://www.brenholt.example/report',
    ),
    message(
      'news-2',
      say(
        'Buy shares at a discount: ask Payroll &amp; Benefits.',
        'Aktien mit Rabatt kaufen: fragen Sie HR &amp; Lohn.',
      ),
      say('Take part', 'Teilnehmen'),
      'TRIGGER',
      'introductionForm?id=7&plan=Share+Purchase',
    ),
  ];
}
