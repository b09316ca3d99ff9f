/*
 * Cancels an order over several calls: details checks the order and remembers its id, agreement
 * supplies the text with its mandatory tick box, and submit cancels the remembered order. The id
 * is kept per session, so details has to come before submit. Both look at the status, since it may
 * change between the two calls.
 */
import { message, refusal } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import { cancelOrder } from '../participants/orders.ts';
import type { Participant } from '../participants/participants.ts';
import type { Call, Services } from '../services.ts';
import type { Session } from '../visitors.ts';

/** The order named last; the calls that follow don't name it again. */
const namedOrders = new WeakMap<Session, string>();

export function register(services: Services): void {
  services.post<{ id: string }>('orderCancellation', 'details', ({ participant, session, body }) => {
    // An unknown id and an order that is no longer SENT get the same 409, and neither is
    // remembered.
    if (!participant.orders.some(({ id, status }) => id === body.id && status === 'SENT')) {
      throw refusal(409, 'NOT_CANCELLABLE', 'This order can no longer be cancelled.');
    }
    // A second details call replaces the first id. Signing in creates a new session object, so an
    // id named before it is not found afterwards.
    namedOrders.set(session, body.id);
    return {};
  });
  services.get('orderCancellation', 'agreement', ({ participant }) => agreement(participant));
  services.get('orderCancellation', 'submit', submit);
}

function agreement(participant: Participant) {
  const { say } = displayTexts(participant);
  const content = say(
    '<p>We pass your cancellation on to the market at once. Should the order be executed before it arrives there, the order stands.</p>',
    '<p>Wir leiten die Stornierung sofort an die Börse weiter. Wird der Auftrag vorher ausgeführt, bleibt er bestehen.</p>',
  );
  const acceptance = {
    $type: 'MultiFieldOfString',
    name: 'ACCEPT_FORM_CONDITIONS',
    visible: true,
    input: true,
    mandatory: true,
    multiSelectType: 'MULTIPLE',
    members: { ACCEPTED: say('I want to cancel this order.', 'Ich möchte diesen Auftrag stornieren.') },
    values: [],
  };
  return {
    sections: { AGREEMENT: { mode: 'SEQUENTIAL', content, fields: [acceptance] } },
    financialInstitution: {
      legalName: 'Talvor Securities AG',
      footnote: say('A securities firm in Zurich.', 'Ein Wertpapierhaus in Zürich.'),
    },
  };
}

function submit({ participant, session }: Call<undefined>) {
  const { say } = displayTexts(participant);
  const id = namedOrders.get(session);
  const order = participant.orders.find((candidate) => candidate.id === id);
  // Without a remembered id no order is found and this branch answers too, so cancelOrder only
  // gets an order that is still SENT.
  if (order?.status !== 'SENT') {
    return { message: message(say('This order is cancelled already.', 'Dieser Auftrag ist bereits storniert.')) };
  }
  cancelOrder(participant, order.id);
  const text = say(`Order ${order.id} is cancelled.`, `Der Auftrag ${order.id} ist storniert.`);
  return { message: message(text, undefined, 'CONFIRMATION') };
}
